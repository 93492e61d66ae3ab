import { unpacked, wholeText } from "@/platform/wholeReply";

/** A call and its whole reply; nothing when none came, or only a part of it. */
export async function exchange(address: string, init: RequestInit, isText = false) {
  try {
    const response = await fetch(address, isText ? unpacked(init) : init);
    const text = await wholeText(response);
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
