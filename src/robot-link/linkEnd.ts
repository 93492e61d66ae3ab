import { create } from "zustand";

import { createFlow } from "@/core/flow";
import { toastApi } from "@/core/overlays/toastApi";
import { until } from "@/core/until";
import { i18n } from "@/texts";

import { link } from "./link";
import { useRobotStore } from "./useRobotStore";

/** Nothing could stop a robot without the link: as long as it may be moving, nobody ends that. `robot-controls` knows. */
export const useMoving = create(() => ({
  /** In whatever way. */
  isMoved: false,
  /** In one that comes to an end. Somebody who may be copied for hours cannot wait for that. */
  isBusy: false,
}));
export const mayMove = () => useMoving.getState().isBusy;

/** Before the user does something that ends the link, or loses it for a while. If it has to stay, he is told why. */
export function isLinkFree() {
  const isFree = !useRobotStore.getState().robot.isConnected || !mayMove();
  if (!isFree) toastApi.info(i18n.t("common.robotRunning"));
  return isFree;
}

/** By then the robot has told whether it goes on, and got what a run sends at its end. */
const CLOSING_MS = 2_000;
const goesOn = () =>
  Promise.race([
    until(useMoving, ({ isMoved }) => isMoved, CLOSING_MS),
    until(useRobotStore, ({ robot }) => !robot.isConnected, CLOSING_MS),
  ]);
const ending = createFlow();

/** Ends the link without asking: at once, or when the robot is at rest, also one that is out of sight for a while. */
export function endLink() {
  ending.run(async (step) => {
    for (let { isMoved } = useMoving.getState(); isMoved; isMoved = await step(goesOn())) {
      await step(until(useMoving, ({ isMoved }) => !isMoved));
      await step(until(useRobotStore, ({ robot }) => robot.isConnected));
    }
    link.disconnect();
  });
  return ending.stop;
}
