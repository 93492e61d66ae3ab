import { getIsSim } from "@/core/buildSwitches";
import type { Step } from "@/core/flow";
import { resolveProductLineFromAccid, useRobotTypeStore } from "@/core/robotTypes";
import { until } from "@/core/until";
import { isSuccess, robotApi, robotNow, useRobotStore } from "@/robot-link";
import { bindOnceOnline, getAndSetRobotConfig } from "@/robot-link/binding";

import { setupByLine } from "./setupByLine";
import { routeAfterWifi } from "./routeAfterWifi";

/**
 * Binds the connected robot to the user. Resolves to the next screen, or to undefined if the robot is of the other
 * product line.
 */
export async function bindRobot(step: Step, chosenType: string) {
  const isSim = getIsSim();
  if (!isSim) await step(until(useRobotStore, ({ robot }) => robot.accid !== "", 5_000));
  const { accid } = robotNow();
  const isOfOtherLine = accid !== "" && !setupByLine[resolveProductLineFromAccid(chosenType)].has(accid);
  if (isOfOtherLine && !isSim) {
    useRobotTypeStore.getState().setSelectedRobotType(chosenType);
    return undefined;
  }

  // Binding needs the internet. A new robot has no internet access yet, and neither has a tablet on the robot's
  // hotspot.
  const isOnline = isSim || robotNow().internetOnline === "1";
  if (!isOnline || !(await step(isBound(step)))) bindOnceOnline();

  if (isSim || !(await step(isOnWifi()))) return "/(device)/networkSetup";
  return routeAfterWifi();
}

async function isBound(step: Step) {
  try {
    await step(getAndSetRobotConfig(step));
    return true;
  } catch (error) {
    console.warn("[joining] the robot was not bound", error);
    return false;
  }
}

async function isOnWifi() {
  try {
    return isSuccess((await robotApi.requestWifiConnectionStatus(undefined, 8_000)).data);
  } catch (error) {
    console.warn("[joining] the robot did not report its network", error);
    return false;
  }
}
