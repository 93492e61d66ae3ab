import { expect, test } from "vitest";

import { multipartText } from "./multipartText";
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

test("a form as text keeps its order, and a name cannot add a head line", () => {
  const file = { name: 'a "b".csv', type: "text/csv" };
  const { body, headers } = multipartText([
    { name: "robot_type", content: "HU_Q73_01" },
    { name: "file", content: "1,2\n", file },
  ]);
  const boundary = headers["Content-Type"].split("boundary=")[1];
  expect(body).toBe(
    [
      `--${boundary}`,
      'Content-Disposition: form-data; name="robot_type"',
      "",
      "HU_Q73_01",
      `--${boundary}`,
      'Content-Disposition: form-data; name="file"; filename="a %22b%22.csv"',
      "Content-Type: text/csv",
      "",
      "1,2\n",
      `--${boundary}--`,
      "",
    ].join("\r\n"),
  );
  expect(() => multipartText([{ name: "file", content: "", file: { ...file, name: "a\r\nX: y" } }])).toThrow();
});
