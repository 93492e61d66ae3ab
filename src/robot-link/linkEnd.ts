import { create } from "zustand";

import { createFlow } from "@/core/flow";
import { toastApi } from "@/core/overlays/toastApi";
import { until } from "@/core/until";
import { i18n } from "@/texts";

import { link } from "./link";
import { robotNow } from "./useRobotStore";

/**
 * Whether a robot may be moving. The link has to stay then, since nothing could stop the robot without the link.
 * `robot-controls` sets the values.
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

/** Call this before the user does something that ends the link. If the link has to stay, the user is told why. */
export const canEndLink = () => tellUnless(!robotNow().isConnected || !isRobotBusy());
/** Call this before the tablet changes to another Wi-Fi, or opens the Wi-Fi settings. */
export const canChangeTabletWifi = () => canEndLink() && tellUnless(!useMoving.getState().isFleetMoving);

function tellUnless(isFree: boolean) {
  if (!isFree) toastApi.info(i18n.t("common.robotRunning"));
  return isFree;
}

const ending = createFlow();

/**
 * Ends the link without asking the user: at once or, if the robot may be moving, when it is at rest. Returns a function
 * that cancels this.
 */
export function endLinkAtRest() {
  ending.run(async (step) => {
    await step(until(useMoving, ({ isMoving }) => !isMoving));
    link.disconnect();
  });
  return ending.stop;
}
