import { getManualTeachList } from "@/content/cloud/contentApi";
import { rowsOf } from "@/content/cloud/rows";
import { type Owner, useOwnWorks } from "@/content/lists/useUserLists";
import type { DanceFilter } from "@/content/pendingDanceFilter";
import { type DanceItem, filterUserDanceListByMineTab, sortByHubLastModified } from "@/content/works/DanceItem";
import { loadDanceUserWorks } from "@/content/works/userWorks";
import type { CallOptions } from "@/core/http/request";
import { toastApi } from "@/core/overlays/toastApi";
import { i18n } from "@/texts";

import { type LibraryRow, teachingRows, workRow } from "./rows";

/** The user's works of one kind for the type of the connected robot, with the newest first. */
export function useWorkRows(filter: DanceFilter, isShown: boolean) {
  const isTaught = filter === "manual";
  const failure = isTaught ? "creation.fetchTeachListFailed" : "creation.fetchDanceListFailed";
  const { items: rows, ...list } = useOwnWorks<LibraryRow>({
    name: `creation ${filter}`,
    kind: filter,
    needsAccount: !isTaught,
    load(query, { signal }, show) {
      const options = { signal, silent: true };
      return isTaught ? loadTeachingRows(query, options) : loadWorkRows(query, filter, options, show);
    },
    keepsItems: true,
    // If the list is not visible, its toast would only replace a more important one.
    onFailure: () => isShown && toastApi.error(i18n.t(failure)),
  });
  return { ...list, rows, failure } as const;
}

async function loadTeachingRows({ robotType }: Owner, options: CallOptions) {
  return teachingRows(rowsOf(await getManualTeachList(robotType, options)));
}

async function loadWorkRows(
  query: Owner,
  filter: DanceFilter,
  options: CallOptions,
  show: (rows: LibraryRow[]) => void,
) {
  const tab = filter === "imitate" ? "video_imitation" : "choreography";
  const toRows = (dances: DanceItem[]) =>
    filterUserDanceListByMineTab(dances, tab)
      .sort(sortByHubLastModified)
      .map((dance) => workRow(dance, query.robotType));
  const rows = toRows(await loadDanceUserWorks(query, options, (dances) => show(toRows(dances))));
  console.log("[creation] dance list (mimic-dance/list)", filter, rows.length);
  return rows;
}
