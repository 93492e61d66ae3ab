import { abilitiesOf } from "@/core/abilities";
import { isLimp, robotApi, robotNow, useRobotStore } from "@/robot-link";
import { keepLooking } from "@/robot-link/keepLooking";

import { createNeed } from "./needStop";

let copying = { robotId: "", isOn: false };
const need = createNeed(true);
function look() {
  const robot = robotNow();
  const { accid } = robot;
  // As long as no robot is known, it may still be this one.
  if (accid && accid !== copying.robotId) copying.isOn = false;
  // Until it stands up again, a limp robot copies nobody.
  need(copying.isOn && !isLimp(robot));
}
useRobotStore.subscribe(look);

/**
 * The robot copies people, or may do so by now: whoever stands before it moves it. So a stop stays in reach, wherever the
 * user goes, until the robot has told that it no longer does, or another one has taken its place.
 */
export function heedImitation(isOn: boolean) {
  copying = { robotId: robotNow().accid, isOn };
  look();
}

/** A robot copies people also after a restart of the app, or since another tablet has asked for it. */
export const watchImitation = () =>
  keepLooking(async (accid) => {
    if (!abilitiesOf(accid).hasConfiguration) return;
    const before = copying;
    const { data } = await robotApi.requestVisionConfig();
    const isOn = data.agent_response?.data?.action_mimic?.enabled;
    // Somebody may have heard better meanwhile.
    if (typeof isOn === "boolean" && copying === before && robotNow().accid === accid) heedImitation(isOn);
  });
