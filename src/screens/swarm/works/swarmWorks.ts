import { fetchHubUserMimicDanceList } from "@/content/cloud/contentApi";
import { loadOfficialLibrary } from "@/content/lists/loadOfficialWorks";
import { readIsOnline } from "@/content/lists/useNetworkStatus";
import { displayNameOf, normalizeHubDanceType, timestampOf } from "@/content/works/DanceItem";
import { positiveNumber, trimmedText } from "@/core/fromOutside";

export const workKindTexts = {
  official_dance: "swarm.linkWork.tabDance",
  official_action: "swarm.linkWork.tabAction",
  choreography: "swarm.linkWork.tabChoreography",
} as const;

/** A work that a fleet can perform. */
export type SwarmWorkItem = {
  id: string;
  name: string;
  source: keyof typeof workKindTexts;
  /** The name under which the robots know the work. For a choreography, this is its name in the cloud. */
  mapping: string;
  durationSec?: number;
  thumbnailUri?: string;
};

const officials = {
  dances: { source: "official_dance", prefix: "dance", nameField: "dance_name" },
  motions: { source: "official_action", prefix: "action", nameField: "motion_name" },
} as const;

type Cancellation = { signal: AbortSignal };

export async function fetchOfficialWorks(robotType: string, language: string, options: Cancellation) {
  const kinds = ["dances", "motions"] as const;
  const load = (kind: (typeof kinds)[number]) =>
    loadOfficialLibrary(kind, robotType, options).catch(async (error) => {
      // Offline, only stored lists are available. There may be none of this kind.
      if (await readIsOnline()) throw error;
      return [];
    });
  const libraries = await Promise.all(kinds.map(load));
  return kinds.flatMap((kind, i) => {
    const { source, prefix, nameField } = officials[kind];
    return libraries[i]!.flatMap((row): SwarmWorkItem[] => {
      const mapping = trimmedText(row[nameField]);
      const name = displayNameOf(row, mapping, language);
      return mapping ? [{ id: `${prefix}:${mapping}`, name, source, mapping, ...factsOf(row) }] : [];
    });
  });
}

/** The user's own works, the newest first. A fleet cannot perform works that imitate a video. */
export async function fetchSwarmChoreographyLibrary(robotType: string, userId: string, options: Cancellation) {
  const rows = await fetchHubUserMimicDanceList({ robotType, userId }, options);
  return rows
    .map(({ item = {} }) => item)
    .filter((item) => trimmedText(item.dance_name) && normalizeHubDanceType(item.dance_type) !== "video_imitation")
    .sort((a, b) => timestampOf(trimmedText(b.last_modified)) - timestampOf(trimmedText(a.last_modified)))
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
