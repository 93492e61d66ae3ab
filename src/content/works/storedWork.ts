import { trimmedText } from "@/core/fromOutside";
import type { CallOptions } from "@/core/http/request";

import { fetchHubUserMimicDanceList, findDanceLibraryItemByName } from "../cloud/contentApi";
import { filesOf, type HubDanceRow, type HubMergedDanceRow } from "../cloud/rows";
import { addressOf, fetchStoredText, withoutQuery } from "../storedFiles";
import { formatDuration } from "./durations";
import { parseSourceMaterialJson, SOURCE_MATERIAL_FILE, type SourceMaterial } from "./sourceMaterial";

/**
 * A work in the cloud, with its files. The cloud has several lists with different rows: all are converted to this form.
 */
export type MergedItem = HubMergedDanceRow;

export const getMergedItemFileUrl = ({ files }: MergedItem, name: string) => addressOf(files, name);

const mergedItemOf = (row: HubDanceRow): MergedItem => ({ ...row.item, files: filesOf(row) });

/**
 * The user's work with that name: a choreography if there is one, otherwise an imitation. If the user has none, any
 * work that the account may see.
 */
export async function resolveChoreographHydrateItem(
  robotType: string,
  danceName: string,
  userId = "",
  options?: CallOptions,
): Promise<MergedItem | undefined> {
  const name = danceName.trim();
  if (!name) return undefined;
  if (userId.trim()) {
    const own = { robotType, userId: userId.trim() };
    const lists = ["choreography", "video_imitation"].map((danceType) =>
      fetchHubUserMimicDanceList({ ...own, danceType }, options),
    );
    try {
      const rows = (await Promise.all(lists)).flat();
      const row = rows.find(({ item }) => trimmedText(item?.dance_name) === name);
      if (row) return mergedItemOf(row);
    } catch (error) {
      if (options?.signal?.aborted) throw error;
      console.warn("[choreograph] resolveChoreographHydrateItem: mimic-dance/list failed", error);
    }
  }
  return findDanceLibraryItemByName(robotType, name, options);
}

/** The description of the work. Undefined if there is none, or if it cannot be read. */
export async function fetchParsedSourceMaterial(work: MergedItem, { signal }: CallOptions = {}) {
  const address = getMergedItemFileUrl(work, SOURCE_MATERIAL_FILE);
  const missing = (...why: unknown[]) => void console.warn("[choreograph] fetchParsedSourceMaterial:", ...why);
  if (!address) return missing("no source_material.txt URL", Object.keys(work.files ?? {}));
  try {
    const text = await fetchStoredText(address, signal);
    return parseSourceMaterialJson(text) ?? missing("parse failed or not v1", text.length);
  } catch (error) {
    return missing("fetch error", withoutQuery(address), error);
  }
}

/** One video of a stored work, as it will appear on an action track. */
export type VideoSegmentDraft = {
  title: string;
  motionNameCn: string;
  /** For example "03:25". */
  duration: string;
  videoUri: string;
  libraryActionNames: string[];
};

export const buildVideoSegmentDraftsFromSourceMaterial = (work: MergedItem, material: SourceMaterial) =>
  material.video.map((entry, i): VideoSegmentDraft => {
    const file = String(entry.file);
    const title = trimmedText(entry.displayLabel);
    const videoUri = getMergedItemFileUrl(work, file);
    if (!videoUri) throw new Error(`missing video: ${file}`);
    const hasOneEach = material.actionNames.length === material.video.length;
    const name = hasOneEach ? String(material.actionNames[i]) : file.replace(/\.mp4$/i, "") || title;
    const duration = formatDuration(entry.timelineDurationSec) || "00:00";
    return { title, motionNameCn: title, duration, videoUri, libraryActionNames: [name] };
  });

type ActionFile = { name: string; url: string };

/** The files of the user's imitations among these actions. Without these files, the robot cannot perform them. */
export async function resolveVideoImitationActionFiles(
  robotType: string,
  userId: string,
  actionNames: string[],
  options?: CallOptions,
): Promise<ActionFile[]> {
  const names = [...new Set(actionNames.map((name) => name.trim()))].filter(Boolean);
  if (names.length === 0) return [];
  const query = { robotType, userId: userId.trim(), danceType: "video_imitation", danceName: names.join(",") };
  const rows = await fetchHubUserMimicDanceList(query, options);
  return rows.map((row) => {
    const name = trimmedText(row.item?.dance_name);
    const url = addressOf(filesOf(row), "action.txt");
    if (!url) throw new Error(`video imitation action missing: ${name}`);
    return { name, url };
  });
}

/** The names that the robot needs for a work without a description. Empty if they cannot be read. */
export async function fetchDanceActionNames(address: string) {
  try {
    const names: unknown = JSON.parse(await fetchStoredText(address));
    return Array.isArray(names) ? names.map(String) : [];
  } catch {
    return [];
  }
}
