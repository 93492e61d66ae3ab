import { pause } from "@/core/flow";
import { robotApi } from "@/robot-link";
import { Refusal } from "@/robot-link/robotMessage";

import { requireFaceSuccess } from "./faces";

type Person = { person_id: unknown; image: string; group_id: unknown };

/** In milliseconds. The robot needs this time to forget a face. */
const SETTLE_MS = 1_500;

/**
 * Adds a person again, with a new picture, after the robot was told to delete the old entry. If the robot does not
 * accept the new picture, the person gets the old one back.
 */
export async function addPersonAgain(person: Person, oldPicture: string) {
  const add = async (image: string) => {
    await pause(SETTLE_MS);
    await requireFaceSuccess(robotApi.requestAddPerson({ ...person, image }));
  };
  try {
    await add(person.image);
  } catch (error) {
    if (!(error instanceof Refusal)) throw error;
    await add(oldPicture);
  }
}
