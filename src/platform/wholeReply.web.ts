/** Browsers tell of a break themselves, and choose the packing. */
export const unpacked = (init: RequestInit) => init;

/** After so long, fingers come first. */
const SLICE_MS = 8;

/** Part by part: taken at once, 10 MB would hold up whoever wants to stop the robot. */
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
  // Text that was added up is only put together once somebody reads it, which takes as long as reading it.
  const text = parts.join("");
  await giveWay();
  return text;
}
