import { expect, test } from "vitest";

// Tests the version for Android. Without ".ts", the import would find the one for browsers.
const side = "./readBody.ts";
const { readBody, readBodyBytes }: typeof import("./readBody.ts") = await import(side);

test.each([
  ["complete", "8", true],
  ["of an unknown length", undefined, true],
  ["cut off before it was read", "9", false],
])("whether a reply that is %s can be read", async (_, length, isWhole) => {
  const reply = () => new Response("1,2\n3,4\n", { headers: length ? { "Content-Length": length } : {} });
  const read = await Promise.allSettled([readBody(reply(), () => {}), readBodyBytes(reply())]);
  expect(read.map(({ status }) => status === "fulfilled")).toEqual([isWhole, isWhole]);
});
