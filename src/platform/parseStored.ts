/** Reads JSON from storage. What is damaged counts as missing. */
export function parseStored(text?: string | null) {
  try {
    return JSON.parse(text ?? "null");
  } catch {
    return null;
  }
}
