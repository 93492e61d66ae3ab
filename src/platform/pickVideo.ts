import { launchImageLibraryAsync } from "expo-image-picker";

/** A video on this device. Fields that the device does not know are empty or missing. */
export type PickedVideo = { address: string; name: string; type: string; seconds?: number };

/** The picker returns lengths in milliseconds, but in a browser in seconds. */
const UNITS_A_SECOND = process.env.EXPO_OS === "web" ? 1 : 1_000;

/** Lets the user choose a video. Undefined if the user cancels. */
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
