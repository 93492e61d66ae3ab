import { pause } from "@/core/flow";
import { toastApi } from "@/core/overlays/toastApi";
import { until } from "@/core/until";
import { robotApi, robotNow, useRobotStore } from "@/robot-link";
import { PATIENCE_MS, Refusal } from "@/screens/map/answers";
import { i18n } from "@/texts";

import { firstPage, peopleOf, succeed } from "./faces";

type Person = { person_id: unknown; image: string; group_id: unknown };

/** The robot needs it to forget a face. After a lost link, it is also the time to tell that it is still the same robot. */
const SETTLE_MS = 1_500;

/**
 * Brings back a person who is being deleted, now with a new picture. Nobody gets lost meanwhile: neither with the screen
 * nor with the link, nor when the robot refuses the picture.
 */
export async function addAgain(person: Person, oldPicture: string) {
  const { isConnected, accid } = robotNow();
  if (!isConnected) throw new Error("Nobody was deleted: the robot is out of reach");
  try {
    await add(person, accid);
  } catch (error) {
    console.warn("[vip] picture refused", error);
    toastApi.error(i18n.t("vip.vipModal.uploadFailed"));
    await add({ ...person, image: oldPicture }, accid);
  }
}

/** Tries until the robot has answered. What got no answer may have been done all the same. */
async function add(person: Person, accid: string) {
  for (let isAsked = false; ; isAsked = true) {
    await until(useRobotStore, ({ robot }) => robot.isConnected && robot.accid === accid);
    await pause(SETTLE_MS);
    try {
      if (isAsked && (await isThere(person))) return;
      await succeed(robotApi.requestAddPerson(person, PATIENCE_MS));
      return;
    } catch (error) {
      if (error instanceof Refusal) throw error;
    }
  }
}

async function isThere({ image, group_id }: Person) {
  const { data } = await succeed(robotApi.requestGetFaceList(firstPage(group_id), PATIENCE_MS));
  return peopleOf(data).some(({ face_image }) => face_image === image);
}
