/** Browsers notice by themselves when a reply breaks off, and choose the compression. */
export const unpacked = (init: RequestInit) => init;

/** After this time, the app handles touches before it continues to read. */
const SLICE_MS = 8;

/** Reads the reply in parts: 10 MB at once would block the app, and a stop would have to wait. */
export async function wholeText({ body }: Response) {
  const decoder = new TextDecoder();
  const reader = body?.getReader();
  const parts: string[] = [];
  let since = performance.now();
  async function giveWay() {
    if (performance.now() - since < SLICE_MS) return;
    await new Promise((resolve) => setTimeout(resolve));
    since = performance.now();
  }
  for (let part = await reader?.read(); part && !part.done; part = await reader?.read()) {
    parts.push(decoder.decode(part.value, { stream: true }));
    await giveWay();
  }
  parts.push(decoder.decode());
  // Not `+=`: browsers join such a text only when it is first used, and that would block the app for as long again.
  const text = parts.join("");
  await giveWay();
  return text;
}
