import { expect, test } from "vitest";

import { i18n } from "@/texts";

import { translateCardDetail } from "./words";

test.each([
  ["3米", "3meters"],
  ["每周一、三", "Mon, Wed"],
  ["2026-06-01结束", "until 2026-06-01"],
  ["长按", "Long press"],
  ["每周开会", "每周开会"],
])("the detail %s is shown in the user's language", async (detail, english) => {
  await i18n.changeLanguage("zh");
  expect(translateCardDetail(i18n.t, detail)).toBe(detail);
  await i18n.changeLanguage("en");
  expect(translateCardDetail(i18n.t, detail)).toBe(english);
});
