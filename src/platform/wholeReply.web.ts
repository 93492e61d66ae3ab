/** Browsers tell of a break themselves, and choose the packing. */
export const unpacked = (init: RequestInit) => init;

/** After so long, fingers come first. */
const SLICE_MS = 8;

/** Part by part: taken at once, 10 MB would hold up whoever wants to stop the robot. */
export async function wholeText({ body }: Response) {
  const decoder = new TextDecoder();
  const reader = body?.getReader();
  let text = "";
  let since = performance.now();
  for (let part = await reader?.read(); part && !part.done; part = await reader?.read()) {
    text += decoder.decode(part.value, { stream: true });
    if (performance.now() - since < SLICE_MS) continue;
    await new Promise((resolve) => setTimeout(resolve));
    since = performance.now();
  }
  return text + decoder.decode();
}
