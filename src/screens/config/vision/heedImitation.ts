import { needStop } from "@/robot-controls/stop/stopsInSight";
import { useRobotStore } from "@/robot-link";

let robotId = "";
let endNeed: (() => void) | undefined;

/**
 * The robot copies people, or may do so by now: whoever stands before it moves it. So a stop stays in reach, wherever the
 * user goes, until the robot has told that it no longer does, or another one has taken its place.
 */
export function heedImitation(isOn: boolean) {
  robotId = useRobotStore.getState().robot.accid;
  if (isOn) endNeed ??= needStop();
  else end();
}

function end() {
  endNeed?.();
  endNeed = undefined;
}
useRobotStore.subscribe(({ robot }) => robot.accid !== robotId && end());
