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

export async function wholeText(response: Response) {
  const decoder = new TextDecoder();
  let text = "";
  await read(response, (part) => (text += decoder.decode(part, { stream: true })));
  return text + decoder.decode();
}

export async function wholeBytes(response: Response) {
  const parts: Uint8Array<ArrayBuffer>[] = [];
  await read(response, (part) => parts.push(part));
  const bytes = new Uint8Array(parts.reduce((length, part) => length + part.length, 0));
  let at = 0;
  for (const part of parts) {
    bytes.set(part, at);
    at += part.length;
  }
  return bytes;
}
