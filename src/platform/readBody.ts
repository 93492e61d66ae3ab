import { joinBytes } from "./joinBytes";

/**
 * Passes on the reply part by part, and waits for `take` each time. If a reply breaks off, Android's `text()` and
 * `arrayBuffer()` return the first part as if it were complete. This function fails instead.
 */
export async function readBody(response: Response, take: (part: Uint8Array<ArrayBuffer>) => unknown) {
  const promised = Number(response.headers.get("Content-Length"));
  let length = 0;
  const reader = response.body!.getReader();
  for (let part = await reader.read(); !part.done; part = await reader.read()) {
    length += part.value.length;
    await take(part.value);
  }
  // If the reply broke off before the reading began, the reader reports no error.
  if (length < promised) throw new Error("The reply broke off");
}

/**
 * Requests a file without compression. Compressed replies have no length, which is needed to notice that a part is
 * missing.
 */
export function withoutCompression(init: RequestInit = {}): RequestInit {
  const headers = new Headers(init.headers);
  headers.set("Accept-Encoding", "identity");
  return { ...init, headers };
}

export async function readBodyBytes(response: Response) {
  const parts: Uint8Array<ArrayBuffer>[] = [];
  await readBody(response, (part) => parts.push(part));
  return joinBytes(parts);
}
