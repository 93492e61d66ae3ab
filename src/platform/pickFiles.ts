import { getDocumentAsync } from "expo-document-picker";

import { files } from "./files";

export type PickedFile = { name: string; address: string };

/**
 * Lets the user choose files, and copies them to the app's cache. Empty if the user cancels. `types` are MIME types.
 */
export async function pickFiles(types: string[]): Promise<PickedFile[]> {
  const { assets } = await getDocumentAsync({ type: types, multiple: true, copyToCacheDirectory: true });
  return (assets ?? []).map(({ name, uri }) => ({ name, address: uri }));
}

/** Deletes the copy of a chosen file. In a browser, there is none. */
export const forgetPickedFile = async ({ address }: PickedFile) =>
  address.startsWith(files.cacheFolder) ? files.remove(address).catch(() => {}) : undefined;
