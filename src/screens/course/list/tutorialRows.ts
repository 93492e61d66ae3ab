import { type ProductLine, resolveProductLineFromAccid } from "@/core/robotTypes";

import { getTutorialDisplayTitle, type TutorialRecord } from "../TutorialRecord";

export function itemProductLine({ robot_type, display_name = "", tutorial_name = "" }: TutorialRecord): ProductLine {
  if (robot_type?.trim()) return resolveProductLineFromAccid(robot_type);
  return /zefra/i.test(`${display_name} ${tutorial_name}`) ? "zefra" : "pemko";
}

/** Returns milliseconds since 1970, or 0 if the text is not a date in ISO 8601 format. */
const toSortableTimestamp = (text = "") => (/^\s*\d{4}-\d{2}/.test(text) && Date.parse(text.trim())) || 0;

/** The tutorials of a product line whose titles contain the search text, the newest first. */
export function filterTutorials(tutorials: TutorialRecord[], line: ProductLine, search: string) {
  const wanted = search.trim().toLowerCase();
  return tutorials
    .filter((tutorial) => itemProductLine(tutorial) === line)
    .filter((tutorial) => getTutorialDisplayTitle(tutorial).toLowerCase().includes(wanted))
    .sort((a, b) => toSortableTimestamp(b.updated_at) - toSortableTimestamp(a.updated_at));
}

/** Splits a title into the search matches and the texts between them, without changing any letters. */
export function splitSearchTitleSegments(title: string, search: string) {
  const wanted = search.trim().replace(/[.*+?^${}()|[\]\\]/g, "\\$&");
  const pieces = wanted ? title.split(new RegExp(`(${wanted})`, "giu")) : [title];
  return pieces.map((text, i) => ({ text, isHighlighted: i % 2 === 1 })).filter(({ text }) => text);
}
