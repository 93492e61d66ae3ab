import { expect, test } from "vitest";

import { readPackages } from "./packages";

const versions = (files: unknown) => readPackages({ files: JSON.stringify(files) }).map(({ version }) => version);
const of = (version: unknown) => ({ metaData: JSON.stringify({ version, data: "Notes" }) });

test.each([
  ["no reply", undefined],
  ["no files", {}],
  ["an array instead of a text", { files: [of("1.0.0")] }],
  ["no JSON", { files: "<html>" }],
  ["an object", { files: "{}" }],
  ["nothing in the list", { files: "[]" }],
])("%s counts as an empty list", (_, reply) => {
  expect(readPackages(reply)).toEqual([]);
});

test("the newest package comes first, those without a version last, equal ones in their original order", () => {
  const files = [of("1.2.0"), { metaData: "{" }, of("1.10.0"), { metaData: { version: "1.9.0" } }, of("1.2"), {}];
  expect(versions(files)).toEqual(["1.10.0", "1.9.0", "1.2.0", "1.2", undefined, undefined]);
});

test("a version of the wrong type counts as missing, and anything that is not a package is skipped", () => {
  const files = [null, 7, "1.0.0", of(200), of(null), of({ major: 3 }), of(["9"]), { metaData: "null" }, of("1.0.0")];
  expect(versions(files)).toEqual(["1.0.0", undefined, undefined, undefined, undefined, undefined]);
});

test.each([
  ["https://cloud/firmware.bin", "https://cloud/firmware.bin"],
  ["file:///etc/passwd", undefined],
  ["javascript:alert(1)", undefined],
  [["http://cloud/"], undefined],
])(
  "the address %s is handed on as %s; other fields stay, a version beside metaData does not",
  (downloadUrl, expected) => {
    const files = JSON.stringify([{ ...of("1.0.0"), id: 5, version: "9.9.9", downloadUrl }]);
    expect(readPackages({ files })[0]).toMatchObject({ id: 5, version: "1.0.0", description: "Notes" });
    expect(readPackages({ files })[0]?.downloadUrl).toBe(expected);
  },
);
