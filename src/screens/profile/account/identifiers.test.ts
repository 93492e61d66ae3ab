import { expect, test } from "vitest";

import { isValidNickname } from "../saveNickname";
import { cleanIdentifier, formatIdentifier, maskPhone, identifierErrorOf } from "./identifiers";

test.each([
  ["13800001234", "138 **** 1234", "138 **** 1234"],
  ["138 0000 1234", "138 **** 1234", "138 0000 1234"],
  ["+8613800001234", "861 **** 1234", "+8613800001234"],
  ["1380000", "1380000", "1380000"],
  ["ab@cd.co.uk", "ab@cd.co.uk", "ab@cd.co.uk"],
  ["", "", "--"],
])("%j is shown as %j in the dialog and as %j on the page", (identifier, inDialog, onPage) => {
  expect(maskPhone(identifier)).toBe(inDialog);
  expect(formatIdentifier(identifier)).toBe(onPage);
});

test("a field removes characters that are not part of an identifier", () => {
  expect(cleanIdentifier("+86 (138) 0000-1234 5", false)).toBe("13800001234");
  expect(cleanIdentifier(" Kim.Lee @example.com ", true)).toBe("Kim.Lee@example.com");
});

const phone = "138 0000 0000";
const email = " Kim@Example.com ";
test.each([
  ["1370000000", phone, "phone11Digits", true],
  ["12700000000", phone, "phoneInvalid", undefined],
  ["23700000000", phone, "phoneInvalid", undefined],
  ["13800000000", phone, "phoneSameAsCurrent", undefined],
  ["13700000000", phone, undefined, undefined],
  ["13800000000", "", undefined, undefined],
  ["kim@example", email, "emailInvalid", true],
  ["KIM@example.com", email, "emailSameAsCurrent", undefined],
  ["lee@example.com", email, undefined, undefined],
])("the error in %j as a replacement for %j: %s", (text, current, error, isUnfinished) => {
  const expected = error && { key: `profile.accountSecurity.${error}`, isUnfinished };
  expect(identifierErrorOf(text, current, text.includes("@"))).toEqual(expected);
});

test.each([
  ["金Lee7", true],
  ["", true],
  ["Kim Lee", false],
  ["Zoë", false],
  ["７", false],
  ["㐀", false],
])("%j is a valid nickname: %s", (text, isValid) => expect(isValidNickname(text)).toBe(isValid));
