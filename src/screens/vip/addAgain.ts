import { pause } from "@/core/flow";
import { toastApi } from "@/core/overlays/toastApi";
import { until } from "@/core/until";
import { robotApi, robotNow, useRobotStore } from "@/robot-link";
import { TIMEOUT_MS, Refusal } from "@/screens/map/answers";
import { i18n } from "@/texts";

import { readPeople, succeed } from "./faces";

type Person = { person_id: unknown; image: string; group_id: unknown };

/** In milliseconds. The robot needs this time to forget a face. */
const SETTLE_MS = 1_500;

/**
 * Adds a person again, with a new picture, while the robot still deletes the old entry. This continues if the user
 * leaves the screen or the link is lost. If the robot refuses the new picture, the person gets the old one back.
 */
export async function addAgain(person: Person, oldPicture: string) {
  const { isConnected, accid } = robotNow();
  if (!isConnected) throw new Error("Nobody was deleted: the robot is out of reach");
  try {
    await add(person, accid);
  } catch (error) {
    console.warn("[vip] the robot refused the picture", error);
    toastApi.error(i18n.t("vip.vipModal.uploadFailed"));
    await add({ ...person, image: oldPicture }, accid);
  }
}

/** Tries until the robot has answered. If an answer was lost, this checks whether the person was added. */
async function add(person: Person, accid: string) {
  for (let isAsked = false; ; isAsked = true) {
    await pause(SETTLE_MS);
    // After a lost link, another robot may answer at this address.
    await until(useRobotStore, ({ robot }) => robot.hasReported && robot.accid === accid);
    try {
      if (isAsked && (await isThere(person))) return;
      await succeed(robotApi.requestAddPerson(person, TIMEOUT_MS));
      return;
    } catch (error) {
      if (error instanceof Refusal) throw error;
    }
  }
}

async function isThere({ image, group_id }: Person) {
  return (await readPeople(robotApi, group_id)).some(({ face_image }) => face_image === image);
}
