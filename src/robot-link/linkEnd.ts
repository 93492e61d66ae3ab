import { create } from "zustand";

import { createFlow } from "@/core/flow";
import { toastApi } from "@/core/overlays/toastApi";
import { until } from "@/core/until";
import { i18n } from "@/texts";

import { link } from "./link";
import { robotNow, useRobotStore } from "./useRobotStore";

/** Nothing could stop a robot without the link: as long as it may be moving, nobody ends that. `robot-controls` knows. */
export const useMoving = create(() => ({
  /** In whatever way. */
  isMoved: false,
  /** In one that comes to an end. Somebody who may be copied for hours cannot wait for that. */
  isBusy: false,
  /** Robots of a fleet, which the tablet reaches by its Wi-Fi alone. */
  isFleetMoved: false,
}));
export const mayMove = () => useMoving.getState().isBusy;

/** Before the user does something that ends the link, or loses it for a while. If it has to stay, he is told why. */
export const isLinkFree = () => tellUnless(!robotNow().isConnected || !mayMove());
/** The same before the tablet goes to another Wi-Fi, or is led to its settings. */
export const isWifiFree = () => isLinkFree() && tellUnless(!useMoving.getState().isFleetMoved);

function tellUnless(isFree: boolean) {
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
