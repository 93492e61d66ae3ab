import { expect, test } from "vitest";

import { buildMultipartBody } from "./buildMultipartBody";

const file = { name: 'a "b"\r\nX: 访客.pdf', type: "application/pdf" };

test("a form keeps its order and its bytes, and a file name cannot add a header", () => {
  const bytes = new Uint8Array([0, 255, 13, 10, 45, 45]);
  const { body, headers } = buildMultipartBody([
    { name: "robot_sn", content: "HU_Q73_01" },
    { name: "file", content: bytes, file },
  ]);
  const boundary = headers["Content-Type"].split("boundary=")[1];
  const head = [
    `--${boundary}`,
    'Content-Disposition: form-data; name="robot_sn"',
    "",
    "HU_Q73_01",
    `--${boundary}`,
    'Content-Disposition: form-data; name="file"; filename="a %22b%22%0D%0AX: 访客.pdf"',
    "Content-Type: application/pdf",
    "",
    "",
  ].join("\r\n");
  expect(Buffer.from(body)).toEqual(Buffer.concat([Buffer.from(head), bytes, Buffer.from(`\r\n--${boundary}--\r\n`)]));
});

test("a file name that ends in half an emoji is refused before anything is sent", () => {
  expect(() =>
    buildMultipartBody([{ name: "file", content: "", file: { ...file, name: "🎉".slice(0, 1) } }]),
  ).toThrow();
});
