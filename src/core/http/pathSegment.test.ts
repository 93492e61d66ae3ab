import { expect, test } from "vitest";

import { pathSegment } from "./pathSegment";

test.each([
  ["舞蹈", encodeURIComponent("舞蹈")],
  ["100% & #1?", "100%25%20%26%20%231%3F"],
  ["a/../b", "a%2F..%2Fb"],
  ["...", "..."],
])("the id %j is one segment", (id, segment) => {
  expect(pathSegment(id)).toBe(segment);
});

test.each(["", ".", ".."])("the id %j is refused: the path would address more than one item", (id) => {
  expect(() => pathSegment(id)).toThrow();
});
