import { unpacked, wholeText } from "@/platform/wholeReply";

import { untilLetGo } from "../sliding";

/** In characters: what is longer takes a slow processor some 10 ms and more to understand. */
const LONG = 1_000_000;

/** A call and its whole reply; nothing when none came, or only a part of it. */
export async function exchange(address: string, init: RequestInit, isText = false) {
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
