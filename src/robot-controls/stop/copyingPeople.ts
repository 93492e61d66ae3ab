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

// A stopped robot is told to end this, or it would copy its helpers as soon as they have made it stand up.
onLimp(() => {
  if (!copying.isOn) return;
  robotApi.requestVisionActionMimic(false).catch((error) => console.warn("[stop] the robot may copy people", error));
});

/**
 * Call this when the robot copies people, may be about to, or no longer does. A robot that copies people can be moved
 * by anyone in front of it. So every screen shows a stop slider, until the robot reports that it no longer copies, or
 * another robot takes its place.
 */
export function setIsCopyingPeople(isOn: boolean) {
  copying = { robotId: robotNow().accid, isOn };
  updateSlider();
}

/**
 * Polls whether the robot copies people. It may do so since before a restart of the app, or because of another tablet.
 */
export const watchCopyingPeople = () =>
  pollRobot(async (accid) => {
    if (!abilitiesOf(accid).hasConfiguration) return;
    const before = copying;
    const { data } = await robotApi.requestVisionConfig();
    const isOn = data.agent_response?.data?.action_mimic?.enabled;
    // The answer is outdated if a newer state was set meanwhile.
    if (typeof isOn === "boolean" && copying === before && robotNow().accid === accid) setIsCopyingPeople(isOn);
  });
