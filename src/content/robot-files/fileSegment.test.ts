import { expect, test } from "vitest";

import { fileSegment } from "./fileSegment";

test("a file's name is one segment, without the blanks round it", () => {
  expect(fileSegment(" my 100% song ")).toBe("my%20100%25%20song");
});

test.each(["", "  ", " .. ", "a/b", "a\\b", "a\nb", "a\0"])("the name %j would lead elsewhere", (name) => {
  expect(() => fileSegment(name)).toThrow();
});
