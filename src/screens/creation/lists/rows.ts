import type { HubTeachingRow } from "@/content/cloud/rows";
import { defaultCoverOf } from "@/content/works/covers";
import { type DanceItem, timestampOf } from "@/content/works/DanceItem";
import { hubDanceToWorkItem, teachingIn } from "@/content/works/toWorkItem";
import type { WorkItem, WorkSource } from "@/content/works/WorkItem";
import { trimmedText } from "@/core/fromOutside";
import { resolveProductLineFromAccid } from "@/core/robotTypes";
import type { SavedTask } from "@/screens/smart-task/robot/smartTaskApi";

/** A work or a smart task, as its card shows it. */
export type LibraryRow = {
  /** Identifies the row for React. A row without a name has its place in the list as its key. */
  key: string;
  kind: Extract<WorkSource, "choreography" | "video_imitation" | "manual_teach"> | "task";
  /** The name in the cloud or on the robot. Without a name, the card has no menu and cannot be run. */
  name: string;
  /** If the title is empty, the card shows a default title. */
  title: string;
  /** The time of the latest change, or "--" if it is unknown. */
  modified: string | number;
  /** True while the task is enabled: its trigger can start it. */
  isOn?: boolean;
  video?: WorkItem;
};

const UNKNOWN_DATE = "--";
const keyOf = (kind: LibraryRow["kind"], name: string, place: number) => (name ? `${kind} ${name}` : String(place));

export function workRow(dance: DanceItem, robotType: string): LibraryRow {
  const video = hubDanceToWorkItem(dance);
  const kind = video.source === "video_imitation" ? video.source : "choreography";
  const { picture } = defaultCoverOf(resolveProductLineFromAccid(robotType), dance.id);
  return {
    key: keyOf(kind, dance.id, 0),
    kind,
    name: dance.id,
    title: dance.title,
    modified: dance.hubLastModified ?? UNKNOWN_DATE,
    video: { ...video, posterLocal: picture },
  };
}

/** The motions that the user has taught, the newest first. */
export function teachingRows(rows: HubTeachingRow[]) {
  const lastModified = (item: Record<string, unknown>) => trimmedText(item.last_modified);
  return rows
    .map(teachingIn)
    .sort((a, b) => timestampOf(lastModified(b)) - timestampOf(lastModified(a)))
    .map((item, place): LibraryRow => {
      const name = trimmedText(item.teaching_name);
      return {
        key: keyOf("manual_teach", name, place),
        kind: "manual_teach",
        name,
        title: trimmedText(item.display_name) || name,
        modified: lastModified(item),
      };
    });
}

export const taskRow = ({ name, active, modified }: SavedTask, place: number): LibraryRow => ({
  key: keyOf("task", name, place),
  kind: "task",
  name,
  title: name,
  modified: modified || UNKNOWN_DATE,
  isOn: active,
});
