/**
 * Parses JSON from the storage. Damaged text counts as missing. Since the app then overwrites it, a copy is kept under
 * another key.
 */
export async function parseStored(
  key: string,
  text: string | null | undefined,
  write: (key: string, text: string) => Promise<void>,
) {
  try {
    return JSON.parse(text ?? "null");
  } catch {
    await write(`${key}-damaged`, text!).catch((error) => console.warn(`[storage] no copy of damaged ${key}`, error));
    return null;
  }
}
