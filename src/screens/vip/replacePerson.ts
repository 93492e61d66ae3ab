import { pause } from "@/core/flow";
import { toastApi } from "@/core/overlays/toastApi";
import { until } from "@/core/until";
import { createStoredStore } from "@/platform/createStoredStore";
import { robotApi, robotNow, useRobotStore } from "@/robot-link";
import { TIMEOUT_MS, Refusal } from "@/screens/map/answers";
import { i18n } from "@/texts";

import { readPeople, requireSuccess } from "./faces";

type Person = { person_id: unknown; image: string; group_id: unknown };

type Replacement = { accid: string; person: Person; oldPicture: string };

/** The people who still have to be added again. They are stored, since the app may be closed before that. */
const useReplacements = createStoredStore("vip-storage", { saved: ["due"] }, () => ({ due: [] as Replacement[] }));

/** In milliseconds. The robot needs this time to forget a face. */
const SETTLE_MS = 1_500;

/**
 * Adds a person again, with a new picture, while the robot still deletes the old entry. This continues if the user
 * leaves the screen or the link is lost. If the robot refuses the new picture, the person gets the old one back.
 */
export async function replacePerson(person: Person, oldPicture: string) {
  const { isConnected, accid } = robotNow();
  if (!isConnected) throw new Error("Nobody was deleted: the robot is out of reach");
  const replacement = { accid, person, oldPicture };
  useReplacements.setState(({ due }) => ({ due: [...due, replacement] }));
  await finish(replacement);
}

/** Adds the people who were not added again before the app was closed. Returns a promise for each. */
export async function resumeReplacements() {
  await until(useReplacements, ({ _hasHydrated }) => _hasHydrated);
  return useReplacements.getState().due.map((replacement) => finish(replacement, true));
}

async function finish(replacement: Replacement, isAsked = false) {
  const { accid, person, oldPicture } = replacement;
  try {
    await add(person, accid, isAsked);
  } catch (error) {
    console.warn("[vip] the robot refused the picture", error);
    toastApi.error(i18n.t("vip.vipModal.uploadFailed"));
    await add({ ...person, image: oldPicture }, accid);
  } finally {
    useReplacements.setState(({ due }) => ({ due: due.filter((each) => each !== replacement) }));
  }
}

/**
 * Tries until the robot has answered. `isAsked`: the robot may have been asked before. If its answer was lost, this
 * checks whether the person was added.
 */
async function add(person: Person, accid: string, isAsked = false) {
  for (; ; isAsked = true) {
    await pause(SETTLE_MS);
    // After a lost link, another robot may answer at this address.
    await until(useRobotStore, ({ robot }) => robot.hasReported && robot.accid === accid);
    try {
      if (isAsked && (await isThere(person))) return;
      await requireSuccess(robotApi.requestAddPerson(person, TIMEOUT_MS));
      return;
    } catch (error) {
      if (error instanceof Refusal) throw error;
    }
  }
}

async function isThere({ image, group_id }: Person) {
  return (await readPeople(robotApi, group_id)).some(({ face_image }) => face_image === image);
}
