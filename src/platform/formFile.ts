import { files } from "./files";
import { unpacked, wholeBytes } from "./wholeReply";

/** `address` is a file of the app's or a web address. */
export type FormFile = { address: string; name: string; type: string };

/** Adds a file to a form. */
export async function appendFile(form: FormData, field: string, { address, name, type }: FormFile) {
  const bytes = address.startsWith("file:") ? await files.readBytes(address) : await fetchBytes(address);
  // The platform's fetch takes whatever has a name, a type and bytes.
  form.append(field, { name, type, bytes: async () => bytes } as unknown as Blob);
}

/** A film on a slow network. */
const PATIENCE = 120_000;

async function fetchBytes(address: string) {
  const response = await fetch(address, unpacked({ signal: AbortSignal.timeout(PATIENCE) }));
  if (!response.ok) throw new Error(`Download failed: ${response.status}`);
  return wholeBytes(response);
}
