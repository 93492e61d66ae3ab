import { v4 as newBoundary } from "uuid";

import { joinBytes } from "@/platform/joinBytes";

import { refuseCall } from "./refuseCall";

type Part = { name: string; content: string | Uint8Array; file?: { name: string; type: string } };

/** Writes the body by hand, for servers that depend on the order and the headers of the parts. */
export function buildMultipartBody(parts: Part[]) {
  const boundary = `----${newBoundary()}`;
  const pieces = parts.flatMap(({ name, content, file }) => {
    const place = `Content-Disposition: form-data; name="${name}"`;
    const head = file ? [`${place}; filename="${fileNameOf(file.name)}"`, `Content-Type: ${file.type}`] : [place];
    return [`--${boundary}\r\n${head.join("\r\n")}\r\n\r\n`, content, "\r\n"];
  });
  const headers = { "Content-Type": `multipart/form-data; boundary=${boundary}`, Accept: "*/*" };
  return { body: join([...pieces, `--${boundary}--\r\n`]), headers };
}

const escaped: Record<string, string> = { '"': "%22", "\r": "%0D", "\n": "%0A" };

function fileNameOf(name: string) {
  // Half of an emoji (a lone surrogate) cannot be encoded.
  if (/\p{Cs}/u.test(name)) throw refuseCall("a file name that is no text");
  return name.replace(/["\r\n]/g, (sign) => escaped[sign]!);
}

function join(pieces: (string | Uint8Array)[]) {
  const encoder = new TextEncoder();
  return joinBytes(pieces.map((piece) => (typeof piece === "string" ? encoder.encode(piece) : piece)));
}
