import { expect, test } from "vitest";

import { fileSegment } from "./fileSegment";

test("a file name becomes one segment of an address, without the spaces around it", () => {
  expect(fileSegment(" my 100% song ")).toBe("my%20100%25%20song");
});

test.each(["", "  ", " .. ", "a/b", "a\\b", "a\nb", "a\0"])("the unsafe name %j is refused", (name) => {
  expect(() => fileSegment(name)).toThrow();
});
