import { expect, test } from "vitest";

import { formErrorsOf, pictureErrorOf } from "./formRules";

test("all fields of the form are required, but a name may consist of spaces", () => {
  const form = { image: "http://robot/face.png", person_name: "   ", job: "Guest", gender: 2 };
  expect(formErrorsOf(form)).toEqual({});
  expect(Object.keys(formErrorsOf({ image: "", person_name: "", job: "", gender: 0 }))).toEqual(Object.keys(form));
});

test.each([
  ["image/png", 15_000_000, undefined],
  ["image/jpeg", 16_500_000, "common.fileTooLarge"],
  ["image/gif", 10, "vip.vipModal.uploadPngOrJpg"],
  ["", 10, "vip.vipModal.uploadPngOrJpg"],
])("whether a picture of the type %j with %i characters can be sent", (type, length, text) => {
  expect(pictureErrorOf({ type, base64: "x".repeat(length) })?.content).toBe(text);
});
