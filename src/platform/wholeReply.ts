import { joinBytes } from "./joinBytes";

/** Android's `text()` and `arrayBuffer()` take what came before a break for the whole reply; its stream tells of one. */
async function read(response: Response, take: (part: Uint8Array<ArrayBuffer>) => void) {
  const promised = Number(response.headers.get("Content-Length"));
  let length = 0;
  const reader = response.body!.getReader();
  for (let part = await reader.read(); !part.done; part = await reader.read()) {
    length += part.value.length;
    take(part.value);
  }
  // It had broken off before anybody read.
  if (length < promised) throw new Error("The reply broke off");
}

/** Asks for a file as it lies there: packed, it does not tell its length, by which half of one is known. */
export function unpacked(init: RequestInit = {}): RequestInit {
  const headers = new Headers(init.headers);
  headers.set("Accept-Encoding", "identity");
  return { ...init, headers };
}

export async function wholeText(response: Response) {
  const decoder = new TextDecoder();
  let text = "";
  await read(response, (part) => (text += decoder.decode(part, { stream: true })));
  return text + decoder.decode();
}

export async function wholeBytes(response: Response) {
  const parts: Uint8Array<ArrayBuffer>[] = [];
  await read(response, (part) => parts.push(part));
  return joinBytes(parts);
}
