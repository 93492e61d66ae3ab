import { recordsOf } from "@/core/fromOutside";
import type { Reply } from "@/robot-link";
import { Refusal } from "@/robot-link/robotMessage";

/** A guest whose face the robot knows. */
export type VipPerson = {
  /** The app sends this id back to the robot unchanged. */
  person_id: unknown;
  person_name: string;
  /** The address of the picture on the robot. */
  face_image: string;
  job: string;
  /** 1 is male, 2 is female. */
  gender?: number;
  updated_at: string;
};

const textOf = (value: unknown) => (typeof value === "string" || typeof value === "number" ? String(value) : "");

export const peopleOf = (list: unknown) =>
  recordsOf(list).map(({ person_id, person_name, face_image, job, gender, updated_at }): VipPerson => ({
    person_id,
    person_name: textOf(person_name),
    face_image: textOf(face_image),
    job: textOf(job),
    gender: typeof gender === "number" ? gender : undefined,
    updated_at: textOf(updated_at),
  }));

/**
 * Resolves with the data of the reply if the robot has done what it was asked. Otherwise, it rejects. Replies
 * about faces have their own fields for this.
 */
export async function requireFaceSuccess<Data extends { success?: unknown; error_message?: unknown }>(
  reply: Promise<Reply<Data>>,
) {
  const { data } = await reply;
  if (data.success === true) return data;
  throw new Refusal(textOf(data.error_message));
}
