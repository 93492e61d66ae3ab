import { until } from "@/core/until";
import { isLinkWanted, robotNow, useRobotStore } from "@/robot-link";
import type { Robot } from "@/robot-link/useRobotStore";

import { createStopSliderSwitch, requireStopSlider } from "../stop/requireStopSlider";
import { useStops } from "../stop/stops";
import { isInMotion } from "./modes";
import { isFree, useActivity } from "./useActivity";

// As long as the robot may be moving, all screens have a stop slider, and the app keeps the link.
const switchSlider = createStopSliderSwitch();
function updateSlider() {
  const activity = useActivity.getState();
  const isBusy = !isFree(activity) || activity.orders.length > 0 || activity.missions.length > 0;
  // Without the link, an unanswered stop could not be sent again.
  const isStopping = useStops.getState().unanswered > 0;
  switchSlider(isStopping || isBusy || isInMotion(robotNow()));
}
useActivity.subscribe(updateSlider);
useStops.subscribe(updateSlider);

/** In milliseconds: how long a robot that was moving when the link was lost keeps its stop slider. */
const LOST_MS = 30_000;
const isKnown = ({ robot }: { robot: Robot }) => robot.hasReported || !isLinkWanted(robot);
useRobotStore.subscribe(({ robot }, { robot: before }) => {
  // A lost link resets the reported state, so `updateSlider` alone would remove the stop slider of a moving robot.
  if (before.isConnected && !robot.isConnected && isInMotion(before)) {
    const release = requireStopSlider();
    void until(useRobotStore, isKnown, LOST_MS).then(release);
  }
  updateSlider();
});
