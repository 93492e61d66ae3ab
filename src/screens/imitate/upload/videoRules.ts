import type { PickedVideo } from "@/platform/pickVideo";

const ENDING = /\.mp4$/i;
const MAX_SECONDS = 60;

export const withoutMp4 = (name: string) => name.replace(ENDING, "");
export const withMp4 = (name: string) => (ENDING.test(name) ? name : `${name}.mp4`);

/** Why a video cannot be turned into a motion. Undefined if it can. */
export function videoErrorOf({ type, address, seconds = 0 }: PickedVideo) {
  if (type !== "video/mp4" && !ENDING.test(address)) return "imitate.onlyMp4";
  return Math.floor(seconds) > MAX_SECONDS ? "imitate.videoTooLong" : undefined;
}

export const fileNameOf = ({ name, address }: PickedVideo) => name || address.split("/").at(-1);
