/** Browsers notice by themselves when a reply breaks off, and choose the compression. */
export const unpacked = (init: RequestInit) => init;

/** After this time, the app handles touches before it continues to read. */
const SLICE_MS = 8;

/** Reads the text in parts: 10 MB at once would block the app, and a stop would have to wait. */
export async function textParts({ body }: Response) {
  const decoder = new TextDecoder();
  const reader = body?.getReader();
  const parts: string[] = [];
  let since = performance.now();
  for (let part = await reader?.read(); part && !part.done; part = await reader?.read()) {
    parts.push(decoder.decode(part.value, { stream: true }));
    if (performance.now() - since < SLICE_MS) continue;
    await new Promise((resolve) => setTimeout(resolve));
    since = performance.now();
  }
  return [...parts, decoder.decode()];
}
