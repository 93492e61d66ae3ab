import { expect, test } from "vitest";

import { isEmailAddress } from "./isEmailAddress";

test.each([
  ["kim@mail.example.co.uk", true],
  ["kim.example.com", false],
  ["kim @example.com", false],
  ["kim@exam\tple.com", false],
  ["kim@home@example.com", false],
  ["kim@example", false],
  ["kim@example.com\n", false],
])("%j is an e-mail address: %s", (text, isAddress) => {
  expect(isEmailAddress(text)).toBe(isAddress);
});
