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
/** One file of a work: what it is called there, and how it is made ready. */
export type Part = {
  file: string;
  type: string;
  /** Of the whole work. */
  durationSeconds?: number;
  prepare(): Promise<LocalFile>;
};

type Replaced = { robotType: string; files: string[] };
type Draft = { music: MusicItem[]; actions: ActionTrackItem[] };

/** All that makes up a work, in the order in which it is sent: silent films, whole songs, at last what describes them. */
export function partsOf(name: string, { music, actions }: Draft, addresses: Addresses, replaced: Replaced): Part[] {
  // What the old description names stays as it is until the new one is there.
  const used = new Set(replaced.files);
  const kept = new Set<string>();
  /** A clip of the replaced work keeps its file: the same goes there again. */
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

  const films = actions.map(({ videoUri, origin }, i): Part => ({
    ...{ file: video[i]!.file, type: "video/mp4" },
    durationSeconds: i === 0 ? endOf(segments) : undefined,
    prepare: () =>
      addresses.open({ uri: videoUri, origin }, async (uri) =>
        temporary(await exportSingleVideoAsync(uri, `${name}-v${i}`)),
      ),
  }));
  const songs = music.map((item, i): Part => ({
    ...{ file: audio[i]!.file, type: "audio/mpeg" },
    prepare: () => addresses.open(item, resolveUriToLocalFileForCpypartyUpload),
  }));
  const description: Part = {
    ...{ file: SOURCE_MATERIAL_FILE, type: "text/plain" },
    async prepare() {
      const file = temporary(`${files.cacheFolder}source_material-${Date.now()}.txt`);
      await files.write(file.localUri, serializeSourceMaterial(material));
      return file;
    },
  };
  // With the first film the work has its new length: where there is one, that comes as late as can be.
  const isThere = replaced.files.length > 0;
  return isThere ? [...films.slice(1), ...songs, films[0]!, description] : [...films, ...songs, description];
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
