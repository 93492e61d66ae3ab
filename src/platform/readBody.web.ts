/** Does nothing: only Android needs uncompressed replies, to notice that a part is missing. */
export const withoutCompression = (init: RequestInit) => init;

/** Passes on the reply part by part, and waits for `take` each time. */
export async function readBody({ body }: Response, take: (part: Uint8Array<ArrayBuffer>) => unknown) {
  const reader = body?.getReader();
  for (let part = await reader?.read(); part && !part.done; part = await reader?.read()) await take(part.value);
}
