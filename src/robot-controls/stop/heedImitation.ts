import { createNeed } from "@/robot-controls/stop/stopsInSight";
import { useRobotStore } from "@/robot-link";

let robotId = "";
const need = createNeed();

/**
 * The robot copies people, or may do so by now: whoever stands before it moves it. So a stop stays in reach, wherever the
 * user goes, until the robot has told that it no longer does, or another one has taken its place.
 */
export function heedImitation(isOn: boolean) {
  robotId = useRobotStore.getState().robot.accid;
  need(isOn);
}
// As long as no robot is known, it may still be this one.
useRobotStore.subscribe(({ robot: { accid } }) => accid && accid !== robotId && need(false));
