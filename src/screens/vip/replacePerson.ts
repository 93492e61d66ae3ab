import { pause } from "@/core/flow";
import { toastApi } from "@/core/overlays/toastApi";
import { until } from "@/core/until";
import { robotApi, robotNow, useRobotStore } from "@/robot-link";
import { i18n } from "@/texts";

import { requireSuccess } from "./faces";

type Person = { person_id: unknown; image: string; group_id: unknown };

/** In milliseconds. The robot needs this time to forget a face. */
const SETTLE_MS = 1_500;

/**
 * Adds a person again, with a new picture, while the robot still deletes the old entry. This continues if the user
 * leaves the screen or the link is lost. If the robot does not accept the new picture, the person gets the old one back.
 */
export async function replacePerson(person: Person, oldPicture: string) {
  const { isConnected, accid } = robotNow();
  if (!isConnected) throw new Error("Nobody was deleted: the robot is out of reach");
  const add = async (image: string) => {
    await pause(SETTLE_MS);
    // After a lost link, another robot may answer at this address.
    await until(useRobotStore, ({ robot }) => robot.hasReported && robot.accid === accid);
    await requireSuccess(robotApi.requestAddPerson({ ...person, image }));
  };
  try {
    await add(person.image);
  } catch (error) {
    console.warn("[vip] the robot has not accepted the picture", error);
    toastApi.error(i18n.t("vip.vipModal.uploadFailed"));
    await add(oldPicture);
  }
}
