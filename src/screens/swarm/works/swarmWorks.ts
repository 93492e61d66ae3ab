import {
  fetchHubDefaultDanceList,
  fetchHubDefaultMotionList,
  fetchHubUserMimicDanceList,
} from "@/content/cloud/contentApi";
import type { HubDefaultRow } from "@/content/cloud/rows";
import { type OfficialKind, officialLibraryCache } from "@/content/lists/officialLibraryCache";
import { displayNameOf, normalizeHubDanceType, timeOf } from "@/content/works/DanceItem";
import { positiveNumber, trimmedText } from "@/core/fromOutside";

/** A work that a fleet can perform. */
export type SwarmWorkItem = {
  id: string;
  name: string;
  source: "official_dance" | "official_action" | "choreography";
  /** The robots' name for it; of a choreography, the content server's. */
  mapping: string;
  durationSec?: number;
  thumbnailUri?: string;
};

type Options = { isOnline?: boolean; signal?: AbortSignal };

const officials = {
  dances: { source: "official_dance", prefix: "dance", nameField: "dance_name", fetch: fetchHubDefaultDanceList },
  motions: { source: "official_action", prefix: "action", nameField: "motion_name", fetch: fetchHubDefaultMotionList },
} as const;

/** From the content server, or without internet as it last came from there. */
export async function fetchOfficialWorks(kind: OfficialKind, robotType: string, language: string, options: Options) {
  const { source, prefix, nameField } = officials[kind];
  const rows = await rowsOf(kind, robotType, options);
  return rows.flatMap((row): SwarmWorkItem[] => {
    const mapping = trimmedText(row[nameField]);
    if (!mapping) return [];
    const name = displayNameOf(row, mapping, language);
    return [{ id: `${prefix}:${mapping}`, name, source, mapping, ...factsOf(row) }];
  });
}

async function rowsOf(kind: OfficialKind, robotType: string, { isOnline, signal }: Options): Promise<HubDefaultRow[]> {
  if (isOnline === false) return (await officialLibraryCache.load(kind, robotType)) ?? [];
  const rows = await officials[kind].fetch({ robotType }, { signal });
  await officialLibraryCache.save(kind, robotType, rows);
  return rows;
}

/** The user's own, the newest first. Imitations of films are no works for a fleet. */
export async function fetchSwarmChoreographyLibrary(robotType: string, userId: string, { isOnline, signal }: Options) {
  if (isOnline === false) return [];
  const rows = await fetchHubUserMimicDanceList({ robotType, userId }, { signal });
  return rows
    .map(({ item = {} }) => item)
    .filter((item) => trimmedText(item.dance_name) && normalizeHubDanceType(item.dance_type) !== "video_imitation")
    .sort((a, b) => timeOf(trimmedText(b.last_modified)) - timeOf(trimmedText(a.last_modified)))
    .map((item): SwarmWorkItem => {
      const mapping = trimmedText(item.dance_name);
      const name = trimmedText(item.display_name) || mapping;
      return { id: `choreography:${mapping}`, name, source: "choreography", mapping, ...factsOf(item) };
    });
}

type Facts = { duration?: unknown; has_thumbnail?: unknown; thumbnail_url?: unknown };
function factsOf({ duration, has_thumbnail, thumbnail_url }: Facts) {
  const durationSec = positiveNumber(duration);
  const address = has_thumbnail === true ? trimmedText(thumbnail_url) : "";
  return { ...(durationSec && { durationSec }), ...(address.startsWith("http") && { thumbnailUri: address }) };
}
