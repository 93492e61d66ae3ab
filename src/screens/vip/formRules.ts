import type { PickedPicture } from "@/platform/pickPicture";
import type { TextKey } from "@/texts";

import type { VipPerson } from "./faces";

/** `image` is the picture's address on the robot. */
export type VipFormValues = { image: string; person_name: string; job: string; gender: number };

export const emptyForm: VipFormValues = { image: "", person_name: "", job: "", gender: 1 };

export const valuesOf = ({ face_image, person_name, job, gender = emptyForm.gender }: VipPerson): VipFormValues => ({
  image: face_image,
  person_name,
  job,
  gender,
});

const rules: [field: keyof VipFormValues, error: TextKey][] = [
  ["image", "vip.vipModal.validation.imageRequired"],
  ["person_name", "vip.vipModal.validation.personNameRequired"],
  ["job", "vip.vipModal.validation.jobRequired"],
  ["gender", "vip.vipModal.validation.genderRequired"],
];

/** The errors that prevent a form from being submitted, by field. */
export const formErrorsOf = (values: VipFormValues): Partial<Record<keyof VipFormValues, TextKey>> =>
  Object.fromEntries(rules.filter(([field]) => !values[field]));

/** In characters. Android closes a socket if a message has 16 MiB. */
const MAX_LENGTH = 15 * 2 ** 20;

/** The reason why a picture from this device cannot be sent to the robot, if there is one. */
export function pictureErrorOf({ type, base64 }: PickedPicture): { title: TextKey; content: TextKey } | undefined {
  if (type !== "image/jpeg" && type !== "image/png") {
    return { title: "vip.vipModal.unsupportedFileType", content: "vip.vipModal.uploadPngOrJpg" };
  }
  if (base64.length <= MAX_LENGTH) return undefined;
  return { title: "vip.vipModal.uploadFailed", content: "common.fileTooLarge" };
}
