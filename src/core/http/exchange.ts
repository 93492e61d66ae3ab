import { unpacked, wholeText } from "@/platform/wholeReply";

import { untilLetGo } from "../sliding";

/** In characters: what is longer takes a slow processor some 10 ms and more to understand. */
const LONG = 1_000_000;

export const isOk = (status: number) => status >= 200 && status < 300;

/** `timeout` is in milliseconds: whoever is gone refuses nothing, but is silent. */
type Call = RequestInit & { timeout: number; /** The reply is a file's text. */ isText?: boolean };

/** A call and its whole reply; nothing when none came in time, or only a part of it. */
export async function exchange(address: string, { timeout, isText = false, ...call }: Call) {
  const patience = AbortSignal.timeout(timeout);
  const init = { ...call, signal: call.signal ? AbortSignal.any([call.signal, patience]) : patience };
  try {
    const response = await fetch(address, isText ? unpacked(init) : init);
    const text = await wholeText(response);
    if (text.length > LONG) await untilLetGo();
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
