import { getDocumentAsync } from "expo-document-picker";

import { files } from "./files";

export type PickedDocument = {
  address: string;
  name: string;
  /** In bytes. */
  size: number;
  /** The MIME type, if the device knows it. */
  type?: string;
};

/** Lets the user choose a file of any type. Undefined if the user cancels. */
export async function pickDocument(): Promise<PickedDocument | undefined> {
  const { assets } = await getDocumentAsync({ base64: false });
  const [asset] = assets ?? [];
  if (!asset) return undefined;
  const { uri: address, name, mimeType: type } = asset;
  return { address, name, type, size: asset.size ?? (await files.info(address)).size };
}
