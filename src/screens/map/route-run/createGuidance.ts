import { succeeds } from "@/platform/succeeds";
import { robotApi } from "@/robot-link";

import { requireSuccess } from "../answers";
import type { RouteRunStore } from "./routeRunStore";

/**
 * Switches the robot's interactive guidance on whenever it reports that this is off. The user is told the outcome only
 * if it has changed.
 */
export function createGuidance(run: RouteRunStore) {
  let isOn = false;
  let told: boolean | undefined;
  async function switchOn() {
    const isDone = await succeeds(requireSuccess(robotApi.boundTo(run.visit).requestSetInteractGuidanceMode(true)));
    // Without an answer, the robot's report may show that the guidance is on.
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
