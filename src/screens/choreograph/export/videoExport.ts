import { webAddress } from "@/core/fromOutside";
import { ffmpeg } from "@/platform/ffmpeg";
import { files } from "@/platform/files";

const folder = () => `${files.cacheFolder}choreograph-exports/`;
const getTimestamp = () => new Date().toISOString().replace(/[:.]/g, "-");

/** The name of a work may have 128 Chinese characters, but a file name on Android only 85. */
const LONGEST_PREFIX = 40;

/** The beginning of a file name, made from the name of a work. */
export const getExportFilePrefix = (name: string) =>
  [...name.trim()]
    .slice(0, LONGEST_PREFIX)
    .join("")
    .replace(/[<>:"/\\|?*\u0000-\u001F]/g, "-")
    .replace(/\s+/g, "-")
    .replace(/-+/g, "-")
    .replace(/^[-.\s]+|[-.\s]+$/g, "") || "choreograph";

/** Whether a video has sound. True if that is unknown. */
const hasAudioStreamAsync = async (address: string) => {
  const kinds = await ffmpeg.streamKinds(address).catch((): string[] => []);
  return kinds.length === 0 || kinds.includes("audio");
};

/**
 * Copies a video to a local file without its sound. The picture is not encoded again. If the sound cannot be removed, the
 * copy keeps it.
 */
export async function exportSingleVideoAsync(source: string, name: string) {
  await files.makeFolder(folder());
  const remote = webAddress(source.trim());
  const from = remote ? `${folder()}remote-${getTimestamp()}-${Math.random().toString(36).slice(2, 8)}.mp4` : source;
  const to = `${folder()}${encodeURIComponent(getExportFilePrefix(name))}-${getTimestamp()}.mp4`;
  try {
    if (remote) await files.download(remote, from);
    if (!(await hasAudioStreamAsync(from))) {
      await files.copy(from, to);
      return to;
    }
    try {
      await ffmpeg.run(["-y", "-i", from, "-c:v", "copy", "-an", "-movflags", "+faststart", to]);
    } catch (error) {
      console.warn("[choreograph] exportSingleVideoAsync strip-audio failed, fallback to copy", error);
      await files.remove(to).catch(() => {});
      await files.copy(from, to);
    }
    return to;
  } finally {
    if (remote) await files.remove(from).catch(() => {});
  }
}
