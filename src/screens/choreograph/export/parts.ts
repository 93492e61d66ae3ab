import { EXTENSION, resolveUriToLocalFileForCpypartyUpload } from "@/content/robot-files/soundFiles";
import { buildChoreographActionNames, getRobotSyncNameSegments } from "@/content/works/robotSyncNames";
import { SOURCE_MATERIAL_FILE, serializeSourceMaterial, type SourceMaterial } from "@/content/works/sourceMaterial";
import {
  allocateUniqueStorageFileName,
  getActionVideoDisplayLabel,
  getAudioTrackDisplayLabel,
} from "@/content/works/storageNames";
import { files } from "@/platform/files";

import type { Addresses } from "../tracks/addresses";
import {
  type ActionTrackItem,
  actionSegmentsOf,
  endOf,
  getMusicClipEndSeconds,
  getMusicClipLengthSeconds,
  getMusicClipStartSeconds,
  type MusicItem,
  type Origin,
} from "../tracks/track";
import { exportSingleVideoAsync } from "./videoExport";

export type LocalFile = { localUri: string; dispose(): Promise<void> };
/** One file of a work. `file` is its name in the work, and `prepare` creates it on this device. */
export type Part = {
  file: string;
  /** The name that the user knows. */
  label: string;
  type: string;
  /** The length of the whole work. */
  durationSeconds?: number;
  prepare(): Promise<LocalFile>;
};

type Replaced = { robotType: string; files: string[] };
type Draft = { music: MusicItem[]; actions: ActionTrackItem[] };

/** All files of a work, in the order in which they are uploaded: silent videos, complete songs, and the description. */
export function partsOf(name: string, { music, actions }: Draft, addresses: Addresses, replaced: Replaced): Part[] {
  // The old description still refers to these files, so they must not change before the new description is there.
  const used = new Set(replaced.files);
  const kept = new Set<string>();
  /** A clip from the replaced work keeps its file name, because its content is the same. */
  const ownFileOf = ({ origin }: { origin?: Origin }) => {
    if (!origin || !("work" in origin) || !origin.file || origin.work !== name) return undefined;
    if (origin.robotType !== replaced.robotType || !replaced.files.includes(origin.file) || kept.has(origin.file))
      return undefined;
    kept.add(origin.file);
    return origin.file;
  };
  const segments = actionSegmentsOf(actions);
  const video = segments.map(({ item, duration }) => ({
    file: ownFileOf(item) ?? allocateUniqueStorageFileName(videoBaseOf(item), ".mp4", used),
    displayLabel: getActionVideoDisplayLabel(item),
    timelineDurationSec: duration,
  }));
  const audio = music.map((item) => ({
    file: ownFileOf(item) ?? audioFileOf(item, used),
    displayLabel: getAudioTrackDisplayLabel(item.name.trim()),
    timelineDurationSec: getMusicClipLengthSeconds(item),
    clipStartSec: getMusicClipStartSeconds(item),
    clipEndSec: getMusicClipEndSeconds(item),
    sourceDurationSec: item.sourceDuration,
  }));
  const material: SourceMaterial = { version: 1, actionNames: buildChoreographActionNames(actions), video, audio };

  const videoParts = actions.map(({ videoUri, origin }, i): Part => ({
    ...{ file: video[i]!.file, label: video[i]!.displayLabel, type: "video/mp4" },
    durationSeconds: i === 0 ? endOf(segments) : undefined,
    prepare: () =>
      addresses.open({ uri: videoUri, origin }, async (uri) =>
        temporary(await exportSingleVideoAsync(uri, `${name}-v${i}`)),
      ),
  }));
  const songParts = music.map((item, i): Part => ({
    ...{ file: audio[i]!.file, label: audio[i]!.displayLabel, type: "audio/mpeg" },
    prepare: () => addresses.open(item, resolveUriToLocalFileForCpypartyUpload),
  }));
  const description: Part = {
    ...{ file: SOURCE_MATERIAL_FILE, label: SOURCE_MATERIAL_FILE, type: "text/plain" },
    async prepare() {
      const file = temporary(`${files.cacheFolder}source_material-${Date.now()}.txt`);
      await files.write(file.localUri, serializeSourceMaterial(material));
      return file;
    },
  };
  // The first video changes the stored length of the work. If a work is being replaced, this video is uploaded as late
  // as possible.
  const isThere = replaced.files.length > 0;
  return isThere
    ? [...videoParts.slice(1), ...songParts, videoParts[0]!, description]
    : [...videoParts, ...songParts, description];
}

const temporary = (localUri: string): LocalFile => ({
  localUri,
  dispose: () => files.remove(localUri).catch(() => {}),
});

const videoBaseOf = (item: ActionTrackItem) =>
  getRobotSyncNameSegments(item).join("_") || item.title.replace(/\.(mp4|npy|wav)$/i, "") || "clip";

function audioFileOf({ name }: MusicItem, used: Set<string>) {
  const full = name.trim();
  const ending = EXTENSION.exec(full)?.[0] ?? "";
  const base = full.slice(0, full.length - ending.length) || "audio";
  return allocateUniqueStorageFileName(base, ending.toLowerCase() || ".mp3", used);
}
