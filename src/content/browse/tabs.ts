import type { WorkSource } from "../works/WorkItem";

export const PRIMARY_TABS = [
  { key: "official", labelKey: "console.primaryTabs.official" },
  { key: "mine", labelKey: "console.primaryTabs.mine" },
] as const;

export const OFFICIAL_SECONDARY_TABS = [
  { key: "dance", labelKey: "console.officialTabs.dance" },
  { key: "action", labelKey: "console.officialTabs.action" },
] as const;

/** Their keys are the sources of the user's works. */
export const MINE_SECONDARY_TABS = [
  { key: "choreography", labelKey: "console.mineTabs.choreography" },
  { key: "video_imitation", labelKey: "console.mineTabs.videoImitation" },
  { key: "manual_teach", labelKey: "console.mineTabs.manualTeach" },
] as const satisfies { key: WorkSource; labelKey: string }[];

export type PrimaryTab = (typeof PRIMARY_TABS)[number]["key"];
export type OfficialTab = (typeof OFFICIAL_SECONDARY_TABS)[number]["key"];
export type MineTab = (typeof MINE_SECONDARY_TABS)[number]["key"];
