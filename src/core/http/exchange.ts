import { textParts, unpacked } from "@/platform/wholeReply";

import { untilSliderReleased } from "../sliding";

/** In characters. Joining and parsing a longer reply takes a slow processor 10 ms or more each. */
const LONG = 1_000_000;

export const isOk = (status: number) => status >= 200 && status < 300;

/**
 * `timeout` is in milliseconds. It is needed because a server that is gone does not refuse a call, but never answers.
 */
type Call = RequestInit & { timeout: number; /** The reply is a text file: do not parse it. */ isText?: boolean };

/** Makes a call and reads the whole reply. Returns nothing if no complete reply arrives in time. */
export async function exchange(address: string, { timeout, isText = false, ...call }: Call) {
  const timeoutSignal = AbortSignal.timeout(timeout);
  const init = { ...call, signal: call.signal ? AbortSignal.any([call.signal, timeoutSignal]) : timeoutSignal };
  try {
    const response = await fetch(address, isText ? unpacked(init) : init);
    const parts = await textParts(response);
    const isLong = parts.reduce((length, part) => length + part.length, 0) > LONG;
    if (isLong) await untilSliderReleased();
    const text = parts.join("");
    if (isLong) await untilSliderReleased();
    return { status: response.status, body: isText && response.ok ? text : parse(text) };
  } catch {
    return undefined;
  }
}

function parse(text: string): unknown {
  try {
    return text ? JSON.parse(text) : undefined;
  } catch {
    return text;
  }
}
