import { robotApi } from "@/robot-link";

import { succeed } from "../answers";
import type { RouteRunStore } from "./routeRunStore";

/** Takes what the robot reports of its interactive guidance, and switches that on; only what is new is told. */
export function createGuidance(run: RouteRunStore) {
  let isOn = false;
  let told: boolean | undefined;
  async function switchOn() {
    const isDone = await succeed(robotApi.until(run.visit).requestSetInteractGuidanceMode(true)).then(
      () => true,
      () => false,
    );
    // It may have done it without a word.
    if (!run.isOnScreen() || (!isDone && isOn)) return;
    if (isDone) run.clearTroubles("guidance");
    else run.fail("guidance");
    if (told !== isDone) run.tip(isDone ? "setInteractGuidanceModeSuccess" : "setInteractGuidanceModeFailed");
    told = isDone;
  }
  return (isReported: boolean) => {
    isOn = isReported;
    if (!isOn) return void switchOn();
    told = undefined;
    run.clearTroubles("guidance");
  };
}
