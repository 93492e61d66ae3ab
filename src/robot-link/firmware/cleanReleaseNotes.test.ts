import { expect, test } from "vitest";

import { cleanReleaseNotes } from "./cleanReleaseNotes";

test.each([
  ["One\\nTwo/nThree", "One\nTwo\nThree"],
  ["One\\r\\nTwo/r/nThree\\rFour", "One\nTwo\nThree\nFour"],
  ["One\r\nTwo\rThree\n", "One\nTwo\nThree"],
  [" \\n ", ""],
  [undefined, ""],
])("the release notes %j are cleaned to %j", (notes, lines) => {
  expect(cleanReleaseNotes(notes)).toBe(lines);
});
