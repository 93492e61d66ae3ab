import { recordsOf } from "@/core/fromOutside";
import { resolveRobotTypeFromAccid } from "@/core/robotTypes";
import { robotApi } from "@/robot-link";

import { fetchHubDefaultDanceList, fetchHubDefaultMotionList } from "../cloud/contentApi";
import { buildOfficialActionListFromHub, buildOfficialDanceListFromHub } from "../works/officialWorks";
import { officialActionToWorkItem, officialDanceToWorkItem } from "../works/toWorkItem";
import { type OfficialKind, officialLibraryCache } from "./officialLibraryCache";
import { readIsOnline } from "./useNetworkStatus";

type Cancellation = { signal: AbortSignal; silent?: boolean };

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

type Loading = { accid: string; language: string; signal: AbortSignal };

/** The robot is asked first: without its list, the library says nothing. */
export async function loadOfficialDances({ accid, language, signal }: Loading) {
  const dances = await askForDances({ signal });
  const rows = await loadOfficialLibrary("dances", resolveRobotTypeFromAccid(accid), { signal });
  return buildOfficialDanceListFromHub(dances, rows, language).map(officialDanceToWorkItem);
}

export async function loadOfficialActions({ accid, language, signal }: Loading) {
  const motions = await askForMotions({ signal });
  const rows = await loadOfficialLibrary("motions", resolveRobotTypeFromAccid(accid), { signal });
  return buildOfficialActionListFromHub(motions, rows, language).map(officialActionToWorkItem);
}

const material = {
  dances: { ask: askForDances, build: buildOfficialDanceListFromHub },
  motions: { ask: askForMotions, build: buildOfficialActionListFromHub },
};

/** What works are built of. The library is stored for later also when the robot keeps its list to itself. */
export async function loadOfficialMaterial(kind: OfficialKind, { accid, language, signal }: Loading) {
  const { ask, build } = material[kind];
  const [held, library] = await Promise.allSettled([
    ask({ signal }),
    loadOfficialLibrary(kind, resolveRobotTypeFromAccid(accid), { signal }),
  ]);
  if (held.status === "rejected") throw held.reason;
  if (library.status === "rejected") throw library.reason;
  return build(held.value, library.value, language, "editor");
}

async function askForDances(options: Cancellation) {
  const { data } = await robotApi.until(options).requestGetDanceList();
  return heldBy(data, Array.isArray(data.dances) ? data.dances : data.dance_list);
}
async function askForMotions(options: Cancellation) {
  const { data } = await robotApi.until(options).requestGetAtomicMotionList();
  return heldBy(data, data.motion_list);
}

/** A robot that refuses to tell holds something all the same. */
function heldBy({ result }: { result?: string }, list: unknown) {
  const entries = recordsOf(list);
  if (entries.length === 0 && result && result !== "success") throw new Error(`The robot has answered "${result}"`);
  return entries;
}
