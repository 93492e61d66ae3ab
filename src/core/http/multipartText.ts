import { v4 as newBoundary } from "uuid";

import { refusal } from "./refusal";

type Part = { name: string; content: string; file?: { name: string; type: string } };

/** A form as text, for servers that are particular about its order and its head lines. */
export function multipartText(parts: Part[]) {
  const boundary = `----${newBoundary()}`;
  const lines = parts.flatMap(({ name, content, file }) => [
    `--${boundary}`,
    `Content-Disposition: form-data; name="${name}"${file ? `; filename="${fileNameOf(file.name)}"` : ""}`,
    ...(file ? [`Content-Type: ${file.type}`] : []),
    "",
    content,
  ]);
  const headers = { "Content-Type": `multipart/form-data; boundary=${boundary}`, Accept: "*/*" };
  return { body: [...lines, `--${boundary}--`, ""].join("\r\n"), headers };
}

function fileNameOf(name: string) {
  if (/[\r\n]/.test(name)) throw refusal("a file name of several lines");
  return name.replaceAll('"', "%22");
}
