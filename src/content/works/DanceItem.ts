import { isRecord, stringsIn, trimmedText } from "@/core/fromOutside";

import type { HubDefaultRow } from "../cloud/rows";
import type { StoredFiles } from "../storedFiles";
import type { MusicClip } from "./WorkItem";

/**
 * An official dance or motion, or a dance work of the user, that can be played. For lists, previews and runs,
 * `toWorkItem.ts` turns it into a `WorkItem`, which has only the fields that are named there.
 */
export type DanceItem = {
  id: string;
  title: string;
  /** For example "03:25". */
  duration: string;
  videoUri: string;
  videoUriList?: string[];
  musicClips?: MusicClip[];
  /** See `WorkItem`. */
  undescribedFiles?: StoredFiles;
  /** The name by which the robot knows the dance. */
  rc_mapping?: string;
  /** The display name of an official motion. Its `title` is the robot's name for it. */
  motionNameCn?: string;
  thumbnailUri?: string;
  difficulty?: string;
  tags?: string[];
  safetyDistance?: number;
  danceActionListFileUrl?: string;
  actionTxtUrl?: string;
  hubDanceType?: HubDanceType;
  hubLastModified?: string;
};

type HubDanceType = "choreography" | "video_imitation" | "default_library";
const types: Record<string, HubDanceType> = {
  choreography: "choreography",
  舞蹈编排: "choreography",
  video_imitation: "video_imitation",
  视频模仿: "video_imitation",
  default_library: "default_library",
};
export function normalizeHubDanceType(type: unknown) {
  const name = trimmedText(type).toLowerCase();
  return Object.hasOwn(types, name) ? types[name] : undefined;
}

/** Why the works are listed: the console runs them, and the editor makes choreographies of them. */
export type Purpose = "console" | "editor";

/** The name in the language of the app, if the library has one. */
export function displayNameOf(row: HubDefaultRow, name: string, language = "") {
  const names = isRecord(row.display_name_i18n) ? row.display_name_i18n : {};
  const own = names[language.toLowerCase().startsWith("en") ? "en" : "zh"];
  return trimmedText(own) || trimmedText(row.display_name) || name;
}

export const readTags = (tags: unknown) => stringsIn(tags).filter((tag) => tag.trim());

/** The time of the latest change in milliseconds, or 0 if there is no date. */
export const timestampOf = (lastModified = "") => Date.parse(lastModified) || 0;

export const sortByHubLastModified = (a: DanceItem, b: DanceItem) =>
  timestampOf(b.hubLastModified) - timestampOf(a.hubLastModified);

/** The works of one tab. All works except imitations count as choreographies. */
export const filterUserDanceListByMineTab = (works: DanceItem[], tab: "choreography" | "video_imitation") =>
  works.filter(({ hubDanceType }) => (hubDanceType === "video_imitation") === (tab === "video_imitation"));
