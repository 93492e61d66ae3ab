import { launchImageLibraryAsync } from "expo-image-picker";

/** `type` is a MIME type, or "" if the device does not know it. */
export type PickedPicture = { type: string; base64: string };

/** Lets the user choose a picture, which is not compressed. Undefined if the user cancels. */
export async function pickPicture(): Promise<PickedPicture | undefined> {
  const { assets } = await launchImageLibraryAsync({ mediaTypes: "images", quality: 1, base64: true });
  const picture = assets?.[0];
  return picture && { type: picture.mimeType ?? picture.type ?? "", base64: picture.base64 ?? "" };
}
