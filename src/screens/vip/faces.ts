import { recordsOf } from "@/core/fromOutside";
import type { Reply } from "@/robot-link";
import { Refusal } from "@/screens/map/answers";

/** A guest whose face the robot knows. */
export type VipPerson = {
  /** Goes back to the robot as it came. */
  person_id: unknown;
  person_name: string;
  /** Where the robot shows the picture. */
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

/** All that the app shows. */
export const firstPage = (group_id: unknown) => ({ page_index: 1, page_size: 100, group_id });

/** The reply's data once the robot has done what it was asked; about faces, it says so in words of its own. */
export async function succeed<Data extends { success?: unknown; error_message?: unknown }>(
  reply: Promise<Reply<Data>>,
) {
  const { data } = await reply;
  if (data.success === true) return data;
  throw new Refusal(textOf(data.error_message));
}
