import { authScenes } from "./auth";
import { choreographScenes } from "./choreograph";
import { configScenes } from "./config";
import { configVoiceScenes } from "./configVoice";
import { consoleScenes } from "./console";
import { courseScenes } from "./course";
import { creationScenes } from "./creation";
import { deviceScenes } from "./device";
import { homeScenes } from "./home";
import { imitateScenes } from "./imitate";
import { guideScenes } from "./initialization";
import { profileScenes } from "./profile";
import type { Scenes } from "./scene";
import { smartTaskScenes } from "./smartTask";
import { swarmScenes } from "./swarm";
import { teachScenes } from "./teach";
import { tourScenes } from "./tour";
import { vipScenes } from "./vip";

export const scenes: Scenes = {
  ...authScenes,
  ...deviceScenes,
  ...homeScenes,
  ...choreographScenes,
  ...consoleScenes,
  ...creationScenes,
  ...configScenes,
  ...smartTaskScenes,
  ...imitateScenes,
  ...configVoiceScenes,
  ...tourScenes,
  ...teachScenes,
  ...profileScenes,
  ...guideScenes,
  ...swarmScenes,
  ...courseScenes,
  ...vipScenes,
};
