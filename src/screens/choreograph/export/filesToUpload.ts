import { EXTENSION, resolveUriToLocalFileForCpypartyUpload } from "@/content/robot-files/soundFiles";
import { buildChoreographActionNames, getRobotSyncNameSegments } from "@/content/works/robotSyncNames";
import { SOURCE_MATERIAL_FILE, serializeSourceMaterial, type SourceMaterial } from "@/content/works/sourceMaterial";
import {
  allocateUniqueStorageFileName,
  getActionVideoDisplayLabel,
  getAudioTrackDisplayLabel,
} from "@/content/works/storageNames";
import { files } from "@/platform/files";

import type { FileLookup } from "../tracks/createFileLookup";
import {
  type ActionTrackItem,
  actionSegmentsOf,
  trackSeconds,
  getMusicClipEndSeconds,
  getMusicClipLengthSeconds,
  getMusicClipStartSeconds,
  type Origin,
  type TrackLists,
} from "../tracks/track";
import { exportSingleVideoAsync } from "./videoExport";

type LocalFile = { localUri: string; dispose(): Promise<void> };
type FileToUpload = {
  /** The name of the file in the work. */
  file: string;
  /** The name of the file in error messages. */
  label: string;
  type: string;
  /** The length of the whole work. The cloud gets it with the first video. */
  durationSeconds?: number;
  /** Creates the file on this device. */
  prepare(): Promise<LocalFile>;
};

/**
 * All files of a work, in the order in which they are uploaded: silent videos, complete songs, and the description.
 * `oldFiles` are the names of the files that the work already has in the cloud.
 */
export function filesToUpload(
  name: string,
  { music, actions }: TrackLists,
  lookup: FileLookup,
  oldFiles: string[],
): FileToUpload[] {
  // Clips are still read from the old files, and if the export fails, the old version stays. So no new file gets one of
  // their names.
  const used = new Set(oldFiles);
  const unclaimed = new Set(oldFiles);
  /**
   * A clip from the old version keeps its file name, because its content is the same. If several clips come from the
   * same file, only the first one keeps the name.
   */
  const fileFor = (origin: Origin | undefined, base: string, extension: string) => {
    const file = origin && "work" in origin && origin.work === name ? origin.file : undefined;
    return file && unclaimed.delete(file) ? file : allocateUniqueStorageFileName(base, extension, used);
  };
  const segments = actionSegmentsOf(actions);
  const videos = segments.map(({ item, duration }, i) => {
    const file = fileFor(item.origin, videoBaseOf(item), ".mp4");
    const label = getActionVideoDisplayLabel(item);
    const upload: FileToUpload = {
      ...{ file, label, type: "video/mp4" },
      durationSeconds: i === 0 ? trackSeconds(segments) : undefined,
      prepare: () =>
        lookup.open({ uri: item.videoUri, origin: item.origin }, async (uri) =>
          temporary(await exportSingleVideoAsync(uri, `${name}-v${i}`)),
        ),
    };
    return { upload, entry: { file, displayLabel: label, timelineDurationSec: duration } };
  });
  const songs = music.map((item) => {
    const file = fileFor(item.origin, ...splitName(item.name.trim()));
    const label = getAudioTrackDisplayLabel(item.name.trim());
    const prepare = () => lookup.open(item, resolveUriToLocalFileForCpypartyUpload);
    const upload: FileToUpload = { file, label, type: "audio/mpeg", prepare };
    const entry = {
      ...{ file, displayLabel: label },
      timelineDurationSec: getMusicClipLengthSeconds(item),
      clipStartSec: getMusicClipStartSeconds(item),
      clipEndSec: getMusicClipEndSeconds(item),
      sourceDurationSec: item.sourceDuration,
    };
    return { upload, entry };
  });
  const material: SourceMaterial = {
    version: 1,
    actionNames: buildChoreographActionNames(actions),
    video: videos.map(({ entry }) => entry),
    audio: songs.map(({ entry }) => entry),
  };
  const description: FileToUpload = {
    file: SOURCE_MATERIAL_FILE,
    label: SOURCE_MATERIAL_FILE,
    type: "text/plain",
    async prepare() {
      const file = temporary(`${files.cacheFolder}source_material-${Date.now()}.txt`);
      await files.write(file.localUri, serializeSourceMaterial(material));
      return file;
    },
  };
  return [...videos.map(({ upload }) => upload), ...songs.map(({ upload }) => upload), description];
}

const temporary = (localUri: string): LocalFile => ({
  localUri,
  dispose: () => files.remove(localUri).catch(() => {}),
});

const videoBaseOf = (item: ActionTrackItem) =>
  getRobotSyncNameSegments(item).join("_") || item.title.replace(/\.(mp4|npy|wav)$/i, "") || "clip";

function splitName(name: string) {
  const extension = EXTENSION.exec(name)?.[0] ?? "";
  return [name.slice(0, name.length - extension.length) || "audio", extension.toLowerCase() || ".mp3"] as const;
}
