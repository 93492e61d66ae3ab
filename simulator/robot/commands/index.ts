import type { Command } from "./command";
import { gamepad } from "./gamepad";
import { posture } from "./posture";
import { reports } from "./reports";
import { settings } from "./settings";
import { walking } from "./walking";
import { wifi } from "./wifi";
import { works } from "./works";

/** Every command that the robot knows. */
export const commands = new Map(
  Object.entries<Command>({ ...posture, ...walking, ...gamepad, ...settings, ...wifi, ...reports, ...works }),
);
