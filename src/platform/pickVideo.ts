import { launchImageLibraryAsync } from "expo-image-picker";

/** A video of this device. What the device cannot tell of it is empty or missing. */
export type PickedVideo = { address: string; name: string; type: string; seconds?: number };

/** The picker tells lengths in milliseconds, but in a browser in seconds. */
const UNITS_A_SECOND = process.env.EXPO_OS === "web" ? 1 : 1_000;

/** Lets the user pick a video; nothing when they go back without one. */
export async function pickVideo(): Promise<PickedVideo | undefined> {
  const { assets } = await launchImageLibraryAsync({ mediaTypes: "videos", quality: 1 });
  const video = assets?.[0];
  if (!video) return undefined;
  const { uri: address, fileName, mimeType, duration } = video;
  return {
    address,
    name: fileName ?? "",
    type: mimeType ?? "",
    seconds: duration ? duration / UNITS_A_SECOND : undefined,
  };
}
