import { positiveNumber, trimmedText, webAddress } from "@/core/fromOutside";
import type { CallOptions } from "@/core/http/request";

import { fetchHubUserMimicDanceListWithTotal, getManualTeachList, HUB_USER_LIST_PAGE_SIZE } from "../cloud/contentApi";
import { filesOf, type HubDanceRow, type HubTeachingRow, rowsOf } from "../cloud/rows";
import { addressOf, type StoredFiles } from "../storedFiles";
import { type DanceItem, normalizeHubDanceType } from "./DanceItem";
import { materialIn, readDescription } from "./description";
import { formatDuration } from "./durations";
import { probeVideoDurationSeconds } from "./measureVideo";
import { parseSourceMaterialJson } from "./sourceMaterial";
import { teachingsOf } from "./toWorkItem";

type WorksQuery = { robotType: string; userId: string; danceType?: string; page?: number; pageSize?: number };

/**
 * One page of the user's works, in the server's order. Works that cannot be played are left out, but count in `total`.
 */
async function loadUserWorks(query: WorksQuery, complete: Complete, options?: CallOptions, onListed?: OnListed) {
  const { robotType, userId, page = 1, pageSize = HUB_USER_LIST_PAGE_SIZE } = query;
  const { rows, total } = await fetchHubUserMimicDanceListWithTotal({ ...query, page, pageSize }, options);
  const works = rows.map((row) => readRow(row, `${robotType} ${userId}`)).filter(({ facts }) => facts.id);
  onListed?.(works.map(sketch));
  const dances = await Promise.all(works.map((work) => complete(work, options?.signal)));
  const usable = dances.filter((dance) => dance !== undefined);
  console.log("[works] playable", usable.length, "dropped", rows.length - usable.length);
  return { dances: usable, total, page, pageSize };
}
/**
 * Called with all works before their videos are measured, which takes time. Works that turn out to have no video are
 * still included.
 */
type OnListed = (dances: DanceItem[]) => void;

/**
 * Reads a description only if the video or the length of a work is missing, so that a list with hundreds of works
 * appears at once. The preview of a work reads its description.
 */
export const loadDanceUserWorks = async (
  query: Pick<WorksQuery, "robotType" | "userId">,
  options?: CallOptions,
  onListed?: OnListed,
) => (await loadUserWorks(query, completeForConsole, options, onListed)).dances;
/** The works with all videos that their descriptions name: the editor needs them. */
export const loadChoreographUserWorks = (query: WorksQuery, options?: CallOptions) =>
  loadUserWorks(query, completeForEditor, options);

/** The motions that the user has taught to robots of this type. The server knows the user from the login. */
export const loadTeachings = async ({ robotType }: { robotType: string }, options?: CallOptions) =>
  teachingsOf(rowsOf<HubTeachingRow>(await getManualTeachList(robotType, options), options));

function readRow(row: HubDanceRow, owner: string) {
  const item = row.item ?? {};
  const files = filesOf(row);
  const id = trimmedText(item.dance_name);
  const hubLastModified = trimmedText(item.last_modified) || undefined;
  const version = hubLastModified && `${owner} ${id} ${hubLastModified}`;
  return {
    files,
    /** This text changes whenever the work is changed. */
    version,
    video: resolveUserDancePreviewVideoUrl(item.video_url, files),
    seconds: positiveNumber(item.duration) ?? lengths.get(version ?? ""),
    facts: {
      id,
      rc_mapping: id,
      title: trimmedText(item.display_name) || id,
      danceActionListFileUrl: addressOf(files, "dance_action_list.txt"),
      actionTxtUrl: addressOf(files, "action.txt"),
      hubDanceType: normalizeHubDanceType(item.dance_type),
      hubLastModified,
    },
  };
}
type WorkRow = ReturnType<typeof readRow>;

/** The work as the list describes it. Its own description has not been read yet. */
const sketch = ({ facts, video = "", seconds, files }: WorkRow): DanceItem => ({
  ...facts,
  duration: formatDuration(seconds),
  videoUri: video,
  undescribedFiles: files,
});

/** Resolves to undefined if the work has no video that can be played. */
type Complete = (work: WorkRow, signal?: AbortSignal) => Promise<DanceItem | undefined>;
const completeForConsole: Complete = async (work, signal) =>
  work.video && work.seconds ? sketch(work) : describe(work, await readDescription(work.files, signal), signal);
/** The editor ignores a description unless all of it is valid. */
const completeForEditor: Complete = async (work, signal) => {
  const text = await readDescription(work.files, signal);
  return describe(work, parseSourceMaterialJson(text) ? text : "", signal);
};

async function describe({ facts, video, seconds, files, version }: WorkRow, text: string, signal?: AbortSignal) {
  const material = materialIn(text, files, video);
  if (!material.videoUri) return undefined;
  const duration = formatDuration(seconds ?? (await measure(material.videoUri, version, signal)));
  return duration ? { ...facts, duration, ...material } : undefined;
}

const lengths = new Map<string, number>();

/** Loading a video takes long, so its length is kept until the work changes. */
async function measure(video: string, version?: string, signal?: AbortSignal) {
  const length = await probeVideoDurationSeconds(video, signal);
  if (version && length) lengths.set(version, length);
  return length;
}

/**
 * The video in the cloud's list, or else a video among the files of the work. This video is used until the description
 * of the work has been read, or if the description names no video.
 */
function resolveUserDancePreviewVideoUrl(videoUrl: unknown, files: StoredFiles) {
  const videos = Object.keys(files).filter((name) => /\.mp4$/i.test(name));
  const names = ["video.mp4", "video", ...videos.sort()];
  return webAddress(videoUrl) ?? names.map((name) => addressOf(files, name)).find(Boolean);
}
