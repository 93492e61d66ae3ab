import { getDocumentAsync } from "expo-document-picker";

import { files } from "./files";

export type PickedDocument = {
  address: string;
  name: string;
  /** In bytes. */
  size: number;
  /** What the device takes it for. */
  type?: string;
};

/** Lets the user choose a file of any kind; nothing when the picker is left. */
export async function pickDocument(): Promise<PickedDocument | undefined> {
  const { assets } = await getDocumentAsync({ base64: false });
  const [asset] = assets ?? [];
  if (!asset) return undefined;
  const { uri: address, name, mimeType: type } = asset;
  return { address, name, type, size: asset.size ?? (await files.info(address)).size };
}
