import type { WorkSource } from "../works/WorkItem";

export const PRIMARY_TABS = [
  { key: "official", labelKey: "common.primaryTabs.official" },
  { key: "mine", labelKey: "common.primaryTabs.mine" },
] as const;

export const OFFICIAL_SECONDARY_TABS = [
  { key: "dance", labelKey: "common.officialTabs.dance" },
  { key: "action", labelKey: "common.officialTabs.action" },
] as const;

export const MINE_SECONDARY_TABS = [
  { key: "choreography", labelKey: "common.rooms.choreography" },
  { key: "video_imitation", labelKey: "common.rooms.videoImitation" },
  { key: "manual_teach", labelKey: "common.rooms.manualTeach" },
] as const satisfies { key: WorkSource; labelKey: string }[];

export type PrimaryTab = (typeof PRIMARY_TABS)[number]["key"];
export type OfficialTab = (typeof OFFICIAL_SECONDARY_TABS)[number]["key"];
export type MineTab = (typeof MINE_SECONDARY_TABS)[number]["key"];
