import type { Pictures } from "./picture";
import { auth } from "./scenes/auth";
import { choreograph } from "./scenes/choreograph";
import { config } from "./scenes/config";
import { console } from "./scenes/console";
import { content } from "./scenes/content";
import { core } from "./scenes/core";
import { course } from "./scenes/course";
import { creation } from "./scenes/creation";
import { device } from "./scenes/device";
import { faces } from "./scenes/faces";
import { home } from "./scenes/home";
import { imitate } from "./scenes/imitate";
import { initialization } from "./scenes/initialization";
import { photos } from "./scenes/photos";
import { profile } from "./scenes/profile";
import { robotControls } from "./scenes/robotControls";
import { robotLink } from "./scenes/robotLink";
import { smartTask } from "./scenes/smartTask";
import { swarm } from "./scenes/swarm";
import { teach } from "./scenes/teach";
import { tour } from "./scenes/tour";
import { tutorials } from "./scenes/tutorials";

/** All pictures of the app, by their folders in assets/. */
export const appPictures: Record<string, Pictures> = {
  core,
  "robot-link": robotLink,
  "robot-controls": robotControls,
  content,
  auth,
  profile,
  home,
  choreograph,
  console,
  device,
  initialization,
  config,
  creation,
  imitate,
  "smart-task": smartTask,
  tour,
  swarm,
  course,
  teach,
};

/** The pictures that the simulated cloud and robot send, by their folders in simulator/media/. */
export const simulatorPictures: Record<string, Pictures> = { tutorials, photos, faces };
