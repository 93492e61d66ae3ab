import limit from "p-limit";

import { positiveNumber, trimmedText, webAddress } from "@/core/fromOutside";
import type { Quiet } from "@/core/http/request";

import { fetchHubUserMimicDanceListWithTotal, HUB_USER_LIST_PAGE_SIZE } from "../cloud/contentApi";
import { filesOf, type HubDanceRow } from "../cloud/rows";
import { addressOf, fetchStoredText, type StoredFiles } from "../storedFiles";
import { type Audience, audiences, type DanceItem, normalizeHubDanceType } from "./DanceItem";
import { formatDuration } from "./durations";
import { probeVideoDurationSeconds } from "./measureVideo";
import { parseSourceMaterialJson, readMaterialList, SOURCE_MATERIAL_FILE } from "./sourceMaterial";
import type { MusicClip } from "./WorkItem";

type WorksQuery = { robotType: string; userId: string; danceType?: string; page?: number; pageSize?: number };

/** A page of the user's works that can be played, in the server's order; `total` counts the others, too. */
async function loadUserWorks(query: WorksQuery, audience: Audience, options?: Quiet) {
  const { page = 1, pageSize = HUB_USER_LIST_PAGE_SIZE } = query;
  const { rows, total } = await fetchHubUserMimicDanceListWithTotal({ ...query, page, pageSize }, options);
  const dances = await Promise.all(rows.map((row) => danceRowToItem(row, audience, options?.signal)));
  const usable = dances.filter((dance) => dance !== undefined);
  console.log("[works] playable", usable.length, "dropped", dances.length - usable.length);
  return { dances: usable, total, page, pageSize };
}

export const loadDanceUserWorks = async (query: Pick<WorksQuery, "robotType" | "userId">, options?: Quiet) =>
  (await loadUserWorks(query, "console", options)).dances;
export const loadChoreographUserWorks = (query: WorksQuery, options?: Quiet) => loadUserWorks(query, "editor", options);

async function danceRowToItem(row: HubDanceRow, audience: Audience, signal?: AbortSignal) {
  const item = row.item ?? {};
  const files = filesOf(row);
  const id = trimmedText(item.dance_name);
  if (!id) return undefined;
  const { video, audio } = await fetchMaterial(files, audience, signal);
  const videos = video.flatMap(({ file }) => addressOf(files, String(file)) ?? []);
  const videoUri = videos[0] ?? resolveUserDancePreviewVideoUrl(item.video_url, files);
  if (!videoUri) return undefined;
  const duration = formatDuration(positiveNumber(item.duration) ?? (await probeVideoDurationSeconds(videoUri, signal)));
  if (!duration) return undefined;
  const musicClips = audio.flatMap((entry) => clipOf(entry, files) ?? []);
  const all = videos.length > 0 ? videos : [videoUri];
  return {
    id,
    rc_mapping: id,
    title: trimmedText(item.display_name) || id,
    duration,
    videoUri,
    videoUriList: all.length >= audiences[audience].fewestListed ? all : undefined,
    musicClips: musicClips.length > 0 ? musicClips : undefined,
    danceActionListFileUrl: addressOf(files, "dance_action_list.txt"),
    actionTxtUrl: addressOf(files, "action.txt"),
    hubDanceType: normalizeHubDanceType(item.dance_type),
    hubLastModified: trimmedText(item.last_modified) || undefined,
  } satisfies DanceItem;
}

type Entry = Record<string, unknown>;

/** Of hundreds at once, the last would wait in line until they have timed out. */
const inTurn = limit(6);

/** The videos and the music that the work's description names; none of either when it cannot be read. */
async function fetchMaterial(files: StoredFiles, audience: Audience, signal?: AbortSignal) {
  const address = addressOf(files, SOURCE_MATERIAL_FILE);
  const text = address ? await inTurn(() => fetchStoredText(address, signal)).catch(() => "") : "";
  if (audiences[audience].needsWholeDescription && !parseSourceMaterialJson(text)) return { video: [], audio: [] };
  return { video: readMaterialList(text, "video"), audio: readMaterialList(text, "audio") };
}

/** Of a work whose description names no video. */
function resolveUserDancePreviewVideoUrl(videoUrl: unknown, files: StoredFiles) {
  const films = Object.keys(files).filter((name) => /\.mp4$/i.test(name));
  const names = ["video.mp4", "video", ...films.sort()];
  return webAddress(videoUrl) ?? names.map((name) => addressOf(files, name)).find(Boolean);
}

const secondsIn = (value: unknown) => (typeof value === "number" && Number.isFinite(value) ? Math.max(value, 0) : 0);

function clipOf(
  { file, clipStartSec, clipEndSec, timelineDurationSec }: Entry,
  files: StoredFiles,
): MusicClip | undefined {
  const uri = addressOf(files, String(file));
  const clipStart = secondsIn(clipStartSec);
  const end = secondsIn(clipEndSec);
  const clipEnd = end > clipStart ? end : clipStart + secondsIn(timelineDurationSec);
  return uri && clipEnd > clipStart ? { uri, clipStart, clipEnd } : undefined;
}
