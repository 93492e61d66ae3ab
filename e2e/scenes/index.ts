import { authScenes } from "./auth";
import { consoleScenes } from "./console";
import { deviceScenes } from "./device";
import { homeScenes } from "./home";
import { guideScenes } from "./initialization";
import { profileScenes } from "./profile";
import type { Scenes } from "./scene";
import { smartTaskScenes } from "./smartTask";

export const scenes: Scenes = {
  ...authScenes,
  ...deviceScenes,
  ...homeScenes,
  ...consoleScenes,
  ...smartTaskScenes,
  ...profileScenes,
  ...guideScenes,
};
