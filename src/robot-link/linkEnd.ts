import { create } from "zustand";

import { createFlow } from "@/core/flow";
import { toastApi } from "@/core/overlays/toastApi";
import { until } from "@/core/until";
import { i18n } from "@/texts";

import { link } from "./link";
import { robotNow, useRobotStore } from "./useRobotStore";

/**
 * Whether a robot may be moving. As long as it may, the link has to stay, since nothing could stop the robot without
 * it. `robot-controls` sets the values.
 */
export const useMoving = create(() => ({
  /** True while a robot may be moving, for whatever reason. */
  isMoving: false,
  /**
   * True while a robot may be making a movement that ends by itself, so that the user can wait for the end. Copying
   * people does not end by itself.
   */
  isBusy: false,
  /** True while robots of a fleet may be moving. The tablet reaches them only through its current Wi-Fi. */
  isFleetMoving: false,
}));
export const isRobotBusy = () => useMoving.getState().isBusy;

/**
 * Call this before the user does something that ends or interrupts the link. If the link has to stay, the user is told
 * why.
 */
export const canEndLink = () => tellUnless(!robotNow().isConnected || !isRobotBusy());
/**
 * Call this before the robot changes to another Wi-Fi. A tablet that is teaching the robot would lose the link, while a
 * person may be holding the robot's arms.
 */
export const canChangeRobotWifi = () => canEndLink() && tellUnless(robotNow().robotStatus !== "Teaching");
/** Call this before the tablet changes to another Wi-Fi, or opens the Wi-Fi settings. */
export const canChangeTabletWifi = () => canEndLink() && tellUnless(!useMoving.getState().isFleetMoving);

function tellUnless(isFree: boolean) {
  if (!isFree) toastApi.info(i18n.t("common.robotRunning"));
  return isFree;
}

/** In milliseconds. Within this time, the robot reports whether it moves again, and receives the last commands. */
const CLOSING_MS = 2_000;
/** In milliseconds. A robot that is away for longer does not keep the tablet from using another Wi-Fi. */
const AWAY_MS = 30_000;
const startsAgain = () =>
  Promise.race([
    until(useMoving, ({ isMoving }) => isMoving, CLOSING_MS),
    until(useRobotStore, ({ robot }) => !robot.isConnected, CLOSING_MS),
  ]);
const ending = createFlow();

/**
 * Ends the link without asking the user: at once or, if the robot may be moving, when it is at rest. If the link is
 * lost meanwhile, this waits for the robot, but not for long. Returns a function that cancels this.
 */
export function endLink() {
  ending.run(async (step) => {
    for (let { isMoving } = useMoving.getState(); isMoving; isMoving = await step(startsAgain())) {
      await step(until(useMoving, ({ isMoving }) => !isMoving));
      if (!(await step(until(useRobotStore, ({ robot }) => robot.isConnected, AWAY_MS)))) break;
    }
    link.disconnect();
  });
  return ending.stop;
}
