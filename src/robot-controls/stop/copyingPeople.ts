import { abilitiesOf } from "@/core/abilities";
import { isLimp, onLimp, robotApi, robotNow, useRobotStore } from "@/robot-link";
import { pollRobot } from "@/robot-link/pollRobot";

import { createStopSliderSwitch } from "./requireStopSlider";

let copying = { robotId: "", isOn: false };
const switchSlider = createStopSliderSwitch({ allowsLinkEnd: true });
function updateSlider() {
  const robot = robotNow();
  const { accid } = robot;
  // Until a robot has reported its id, it may still be the one that copies people.
  if (accid && accid !== copying.robotId) copying.isOn = false;
  switchSlider(copying.isOn && !isLimp(robot));
}
useRobotStore.subscribe(updateSlider);

// A stopped robot is told to copy nobody. Otherwise, it would copy its helpers as soon as it stands again.
onLimp(() => {
  if (!copying.isOn) return;
  robotApi.requestVisionActionMimic(false).catch((error) => console.warn("[stop] the robot may copy people", error));
});

/**
 * Call this with `true` when the robot copies people or is about to, and with `false` when it no longer does. Anybody
 * in front of a robot that copies people can move it. So every screen shows a stop slider, until the robot reports that
 * it no longer copies, or another robot takes its place.
 */
export function setIsCopyingPeople(isOn: boolean) {
  copying = { robotId: robotNow().accid, isOn };
  updateSlider();
}

/** Polls whether the robot copies people. Another tablet may have switched this on, or this app before its restart. */
export const watchCopyingPeople = () =>
  pollRobot(async (accid) => {
    if (!abilitiesOf(accid).hasConfiguration) return;
    const before = copying;
    const { data } = await robotApi.requestVisionConfig();
    const isOn = data.agent_response?.data?.action_mimic?.enabled;
    // The answer is outdated if a newer state was set meanwhile.
    if (typeof isOn === "boolean" && copying === before && robotNow().accid === accid) setIsCopyingPeople(isOn);
  });
