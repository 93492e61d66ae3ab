import type { SelectedTabs } from "@/content/lists/useDanceWorkLists";
import { isRecord, recordsOf } from "@/core/fromOutside";

import { type Params, paramStr } from "./params";
import { ACTION_COLOR, type ActionCard } from "./workflow";

type Material = {
  /** The title of the cards for these works. */
  title: string;
  /** The tabs of the library that list these works. */
  tabs: Partial<SelectedTabs>;
  /** The robot's name for the work. Cards show it if an earlier version of the app has saved no other name. */
  nameIn(params: Params): unknown;
};

/** The kinds of works, by the robot's names for them. */
export const workKinds = {
  action_run: {
    title: "动作",
    tabs: { primary: "official", officialTab: "action" },
    nameIn: ({ name }) => name,
  },
  dance_run: {
    title: "舞蹈",
    tabs: { primary: "official", officialTab: "dance" },
    nameIn: ({ rc_mapping }) => rc_mapping,
  },
  choreography_run: {
    title: "舞蹈编排",
    tabs: { primary: "mine", mineTab: "choreography" },
    nameIn: ({ source_material: work }) => recordsOf(isRecord(work) && work.video)[0]?.displayLabel,
  },
  video_imitation_run: {
    title: "视频模仿",
    tabs: { primary: "mine", mineTab: "video_imitation" },
    nameIn: ({ work_name }) => work_name,
  },
  teaching_run: {
    title: "示教执行",
    tabs: { primary: "mine", mineTab: "manual_teach" },
    nameIn: ({ filename }) => filename,
  },
} satisfies Record<string, Material>;
export type MaterialType = keyof typeof workKinds;
export const isMaterial = (type: string): type is MaterialType => Object.hasOwn(workKinds, type);

export function materialCard(type: MaterialType, params: Params): Omit<ActionCard, "id"> {
  const { title, nameIn } = workKinds[type];
  const details = [paramStr(params.display_name) || paramStr(nameIn(params)), paramStr(params.duration)];
  return { type, title, details: details.filter(Boolean), iconBg: ACTION_COLOR, params };
}
