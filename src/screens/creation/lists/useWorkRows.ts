import { getManualTeachList } from "@/content/cloud/contentApi";
import { hasRows, rowsOf } from "@/content/cloud/rows";
import { type Query, useUserList } from "@/content/lists/useUserLists";
import type { DanceFilter } from "@/content/pendingDanceFilter";
import { filterUserDanceListByMineTab, sortByHubLastModified } from "@/content/works/DanceItem";
import { loadDanceUserWorks } from "@/content/works/userWorks";
import type { Quiet } from "@/core/http/request";
import { toastApi } from "@/core/overlays/toastApi";
import { i18n } from "@/texts";

import { teachingRows, workRow } from "./rows";

/** The user's works of one kind for robots like the connected one, the newest first. */
export function useWorkRows(filter: DanceFilter, isShown: boolean) {
  const isTaught = filter === "manual";
  const failure = isTaught ? "creation.fetchTeachListFailed" : "creation.fetchDanceListFailed";
  const { items: rows, ...list } = useUserList({
    name: `creation ${filter}`,
    kind: filter,
    needsAccount: !isTaught,
    load(query, { signal }) {
      const options = { signal, silent: true };
      return isTaught ? loadTeachings(query, options) : loadWorks(query, filter, options);
    },
    // Unseen, it would cover what the user has just been told.
    onFailure: () => isShown && toastApi.error(i18n.t(failure)),
  });
  return { ...list, rows, failure } as const;
}

async function loadTeachings({ robotType }: Query, options: Quiet) {
  const reply = await getManualTeachList(robotType, options);
  return hasRows(reply) ? teachingRows(rowsOf(reply)) : undefined;
}

async function loadWorks(query: Query, filter: DanceFilter, options: Quiet) {
  const dances = await loadDanceUserWorks(query, options);
  const works = filterUserDanceListByMineTab(dances, filter === "imitate" ? "video_imitation" : "choreography");
  console.log("[creation] dance list (mimic-dance/list)", filter, works.length);
  return works.sort(sortByHubLastModified).map((dance) => workRow(dance, query.robotType));
}
