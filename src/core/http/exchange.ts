/** A call and its whole reply; nothing when none came, or only a part of it. */
export async function exchange(address: string, init: RequestInit) {
  try {
    const response = await fetch(address, init);
    return { status: response.status, body: parse(await response.text()) };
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
