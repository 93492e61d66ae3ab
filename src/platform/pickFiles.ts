import { getDocumentAsync } from "expo-document-picker";

import { files } from "./files";

export type PickedFile = { name: string; address: string };

/** The system's own choice of files, as copies of the app's; none when the user cancels. `types` are MIME types. */
export async function pickFiles(types: string[]): Promise<PickedFile[]> {
  const { assets } = await getDocumentAsync({ type: types, multiple: true, copyToCacheDirectory: true });
  return (assets ?? []).map(({ name, uri }) => ({ name, address: uri }));
}

/** A browser's picked files are no copies. */
export const forgetPickedFile = async ({ address }: PickedFile) =>
  address.startsWith(files.cacheFolder) ? files.remove(address).catch(() => {}) : undefined;
