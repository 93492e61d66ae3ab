import { afterEach, expect, test, vi } from "vitest";

import { files } from "@/platform/files";

import {
  formatUploadTime,
  getDocumentExtension,
  getFileFormat,
  isAllowedExtension,
  mimeTypeOf,
  resolveDocumentStatus,
  truncateGroupName,
  withExtension,
} from "./documentRules";
import { isEncryptedDocument } from "./isEncryptedDocument";
import { splitIntoPieces } from "./prepareText";

test.each([
  ["Report.PDF", "pdf", true, "PDF"],
  ["report.final.docx", "docx", true, "DOCX"],
  ["a.doc", "doc", false, "DOC"],
  ["notes", "notes", false, "--"],
  ["notes.", "", false, "--"],
  ["a.constructor", "constructor", false, "CONSTRUCTOR"],
])("%s has the extension %j, allowed: %s", (name, extension, isAllowed, format) => {
  expect(getDocumentExtension(name)).toBe(extension);
  expect(isAllowedExtension(extension)).toBe(isAllowed);
  expect(getFileFormat(name)).toBe(format);
});

test("the extension is added only once, and only plain MIME types are used", () => {
  expect([withExtension("manual", "pdf"), withExtension("Manual.PDF", "pdf")]).toEqual(["manual.pdf", "Manual.PDF"]);
  expect(mimeTypeOf("txt", "text/markdown")).toBe("text/markdown");
  expect(mimeTypeOf("txt", "text/plain\r\nX: y")).toBe("text/plain");
  expect(mimeTypeOf("pdf")).toBe("application/pdf");
});

test.each([
  ["RUNNING", true, "parsing"],
  ["unstart", false, "parsing"],
  ["FAIL", true, "failed"],
  ["DONE", true, "active"],
  ["", false, "available"],
])("a document that is %j and enabled %s is %s", (status, isEnabled, expected) => {
  expect(resolveDocumentStatus(status, isEnabled)).toBe(expected);
});

const bytesOf = (text: string) => Uint8Array.from(text, (sign) => sign.charCodeAt(0));

test.each([
  ["pdf", "%PDF-1.7 /Encoding /En/Encrypt 8 0 R", true],
  ["pdf", "%PDF-1.7 /Encryp", false],
  ["docx", "PK EEncryptionInfo", true],
  ["docx", "PK word/document.xml", false],
  ["docx", "\xd0\xcf\x11\xe0\xa1\xb1\x1a\xe1 old", true],
  ["txt", "/Encrypt EncryptedPackage", false],
])("a %s that holds %j is encrypted: %s", async (extension, content, isEncrypted) => {
  vi.spyOn(files, "readBytes").mockResolvedValue(bytesOf(content));
  expect(await isEncryptedDocument("file:///a", extension)).toBe(isEncrypted);
});

afterEach(() => void vi.unstubAllEnvs());

test.each([
  ["2024-05-01 08:00:00", "2024-05-01 16:00"],
  ["2024-05-01T08:00:00.123456", "2024-05-01 16:00"],
  ["2024-05-01T08:00:00Z", "2024-05-01 16:00"],
  ["2024-05-01T08:00:00+08:00", "2024-05-01 08:00"],
  [Date.UTC(2024, 4, 1, 20, 5), "2024-05-02 04:05"],
  ["yesterday", "yesterday"],
  [undefined, "--"],
])("in Shanghai, the upload time %j is shown as %s", (time, expected) => {
  vi.stubEnv("TZ", "Asia/Shanghai");
  expect(formatUploadTime(time)).toBe(expected);
});

test("a chip shows six characters", () => {
  expect(["Museum", "Museums", "🎉🎉🎉🎉🎉🎉🎉"].map(truncateGroupName)).toEqual([
    "Museum",
    "Museum…",
    "🎉🎉🎉🎉🎉🎉…",
  ]);
});

test.each([
  ["lines", "word word\n\n\nnext\n".repeat(2_000), (pieces: string[]) => pieces.join("\n")],
  ["one line", "word ".repeat(4_000), (pieces: string[]) => pieces.join(" ")],
  ["no blanks", "字🎉".repeat(4_000), (pieces: string[]) => pieces.join("")],
  ["one word", "Hello", (pieces: string[]) => pieces.join("")],
])("a text of %s is split into small pieces, and nothing is lost", (_, text, join) => {
  const pieces = [...splitIntoPieces(text)];
  expect(join(pieces)).toBe(text);
  expect(Math.max(...pieces.map(({ length }) => length))).toBeLessThanOrEqual(1_500);
  expect(pieces.every((piece) => piece.isWellFormed())).toBe(true);
});

test("a text in a single line is split quickly, too", () => {
  const start = performance.now();
  expect([...splitIntoPieces("机".repeat(10_000_000))].join("")).toHaveLength(10_000_000);
  expect(performance.now() - start).toBeLessThan(8_000);
});
