import { readBody, withoutCompression } from "@/platform/readBody";

import { createTouchBreaks, untilSliderReleased } from "../sliding";

/**
 * In characters or bytes. A slow processor needs 10 ms or more to join the parts of a longer reply, and as long to
 * parse it.
 */
const LONG_REPLY = 1_000_000;

export const isSuccessStatus = (status: number) => status >= 200 && status < 300;

/** `timeout` is in milliseconds. Every call needs one, since a server that is switched off never answers. */
type Call = RequestInit & { timeout: number; /** The reply is a text file: do not parse it. */ isText?: boolean };

/**
 * Makes a call and reads the whole reply. Returns nothing if the call fails, or if the reply is not complete in time.
 */
export async function fetchReply(address: string, { timeout, isText = false, ...call }: Call) {
  const timeoutSignal = AbortSignal.timeout(timeout);
  const init = { ...call, signal: call.signal ? AbortSignal.any([call.signal, timeoutSignal]) : timeoutSignal };
  try {
    const response = await fetch(address, isText ? withoutCompression(init) : init);
    const text = await textOf(response);
    if (text.length > LONG_REPLY) await untilSliderReleased();
    return { status: response.status, body: isText && response.ok ? text : parse(text) };
  } catch {
    return undefined;
  }
}

/** Reads the reply in parts: 10 MB at once would block the app, and a stop would have to wait. */
async function textOf(response: Response) {
  const decoder = new TextDecoder();
  const parts: string[] = [];
  let length = 0;
  const takeBreak = createTouchBreaks();
  await readBody(response, async (part) => {
    parts.push(decoder.decode(part, { stream: true }));
    length += part.length;
    if (length > LONG_REPLY) await takeBreak();
  });
  if (length > LONG_REPLY) await untilSliderReleased();
  return parts.join("") + decoder.decode();
}

function parse(text: string): unknown {
  try {
    return text ? JSON.parse(text) : undefined;
  } catch {
    return text;
  }
}
