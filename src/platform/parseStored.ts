/** Parses JSON from the storage. Damaged text counts as missing. */
export function parseStored(text?: string | null) {
  try {
    return JSON.parse(text ?? "null");
  } catch {
    return null;
  }
}
