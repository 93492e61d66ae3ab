import { recordsOf } from "@/core/fromOutside";
import { resolveRobotTypeFromAccid } from "@/core/robotTypes";
import { robotApi } from "@/robot-link";

import { fetchHubDefaultDanceList, fetchHubDefaultMotionList } from "../cloud/contentApi";
import { buildOfficialActionListFromHub, buildOfficialDanceListFromHub } from "../works/officialWorks";
import { officialActionToWorkItem, officialDanceToWorkItem } from "../works/toWorkItem";
import { type OfficialKind, officialLibraryCache } from "./officialLibraryCache";
import { readIsOnline } from "./useNetworkStatus";

type Cancellation = { signal: AbortSignal };

const fetchers = { dances: fetchHubDefaultDanceList, motions: fetchHubDefaultMotionList };

/** The official library of a robot type: from the cloud, or without internet as it last came from there. */
export async function loadOfficialLibrary(kind: OfficialKind, robotType: string, options?: Cancellation) {
  if (!(await readIsOnline())) {
    const stored = await officialLibraryCache.load(kind, robotType);
    if (!stored) throw new Error(`No ${kind} are stored`);
    return stored;
  }
  const rows = await fetchers[kind]({ robotType }, options);
  await officialLibraryCache.save(kind, robotType, rows);
  return rows;
}

/** The robot is asked first: without its list, the library says nothing. */
export async function loadOfficialDances(accid: string, language: string, options: Cancellation) {
  const { data } = await robotApi.until(options).requestGetDanceList();
  const dances = heldBy(data, Array.isArray(data.dances) ? data.dances : data.dance_list);
  const rows = await loadOfficialLibrary("dances", resolveRobotTypeFromAccid(accid), options);
  return buildOfficialDanceListFromHub(dances, rows, language).map(officialDanceToWorkItem);
}

export async function loadOfficialActions(accid: string, language: string, options: Cancellation) {
  const { data } = await robotApi.until(options).requestGetAtomicMotionList();
  const motions = heldBy(data, data.motion_list);
  const rows = await loadOfficialLibrary("motions", resolveRobotTypeFromAccid(accid), options);
  return buildOfficialActionListFromHub(motions, rows, language).map(officialActionToWorkItem);
}

/** A robot that refuses to tell holds something all the same. */
function heldBy({ result }: { result?: string }, list: unknown) {
  const entries = recordsOf(list);
  if (entries.length === 0 && result && result !== "success") throw new Error(`The robot has answered "${result}"`);
  return entries;
}
