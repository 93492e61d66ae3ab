import { files } from "./files";
import { withoutCompression, readBodyBytes } from "./readBody";

/** `address` is a web address, or that of one of the app's files. */
export type FormFile = { address: string; name: string; type: string };

export async function appendFile(form: FormData, field: string, { address, name, type }: FormFile) {
  const bytes = address.startsWith("file:") ? await files.readBytes(address) : await fetchBytes(address);
  // The `fetch` of this platform accepts any object with a name, a type and bytes.
  form.append(field, { name, type, bytes: async () => bytes } as unknown as Blob);
}

/** Long enough for a video on a slow network. */
const TIMEOUT_MS = 120_000;

async function fetchBytes(address: string) {
  const response = await fetch(address, withoutCompression({ signal: AbortSignal.timeout(TIMEOUT_MS) }));
  if (!response.ok) throw new Error(`Download failed: ${response.status}`);
  return readBodyBytes(response);
}
