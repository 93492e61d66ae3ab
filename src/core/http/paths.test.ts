import { expect, test } from "vitest";

import { pathSegment } from "./pathSegment";

test.each([
  [" my song ", "my%20song"],
  ["舞蹈", encodeURIComponent("舞蹈")],
  ["100% & #1?", "100%25%20%26%20%231%3F"],
  ["...", "..."],
])("the name %j is one segment", (name, segment) => {
  expect(pathSegment(name)).toBe(segment);
});

test.each(["", "  ", ".", " .. ", "a/b", "a\\b", "a\nb", "a\0"])("the name %j would lead elsewhere", (name) => {
  expect(() => pathSegment(name)).toThrow();
});
