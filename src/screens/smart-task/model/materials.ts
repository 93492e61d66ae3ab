import type { MineTab, OfficialTab, PrimaryTab } from "@/content/browse/tabs";

import type { ActionCard } from "./workflow";

/** Where a card's work is found in the library. */
export type MaterialSelection = {
  primaryTab: PrimaryTab;
  officialTab?: OfficialTab;
  mineTab?: MineTab;
  /** As it is listed. */
  name: string;
};

const tabs: Record<string, Omit<MaterialSelection, "name">> = {
  dance_run: { primaryTab: "official", officialTab: "dance" },
  action_run: { primaryTab: "official", officialTab: "action" },
  choreography_run: { primaryTab: "mine", mineTab: "choreography" },
  video_imitation_run: { primaryTab: "mine", mineTab: "video_imitation" },
  teaching_run: { primaryTab: "mine", mineTab: "manual_teach" },
};

export function materialActionToSelection({ type, details: [name = ""] }: ActionCard): MaterialSelection | undefined {
  const place = Object.hasOwn(tabs, type) ? tabs[type] : undefined;
  return place && { ...place, name };
}
