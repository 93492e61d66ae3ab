import { recordsOf } from "@/core/fromOutside";
import { resolveRobotTypeFromAccid } from "@/core/robotTypes";
import { isRefusal, robotApi } from "@/robot-link";

import { fetchHubDefaultDanceList, fetchHubDefaultMotionList } from "../cloud/contentApi";
import type { Purpose } from "../works/DanceItem";
import { buildOfficialActionListFromHub, buildOfficialDanceListFromHub } from "../works/officialWorks";
import { type OfficialKind, officialLibraryCache } from "./officialLibraryCache";
import { readIsOnline } from "./useNetworkStatus";

type Cancellation = { signal: AbortSignal; silent?: boolean };

const kinds = {
  dances: { ask: askForDances, fetch: fetchHubDefaultDanceList, build: buildOfficialDanceListFromHub },
  motions: { ask: askForMotions, fetch: fetchHubDefaultMotionList, build: buildOfficialActionListFromHub },
};

/** The official library of a robot type. Without internet, this is the stored copy. */
export async function loadOfficialLibrary(kind: OfficialKind, robotType: string, options?: Cancellation) {
  if (!(await readIsOnline())) {
    const stored = await officialLibraryCache.load(kind, robotType);
    if (!stored) throw new Error(`No ${kind} are stored`);
    return stored;
  }
  const rows = await kinds[kind].fetch({ robotType }, options);
  await officialLibraryCache.save(kind, robotType, rows);
  return rows;
}

type Loading = { accid: string; language: string; signal: AbortSignal };

/**
 * The official works that the connected robot can perform. The robot is asked first: if it does not list its works, the
 * console does not need the library.
 */
export async function loadOfficialWorks(kind: OfficialKind, purpose: Purpose, { accid, language, signal }: Loading) {
  const { ask, build } = kinds[kind];
  const loadLibrary = () => loadOfficialLibrary(kind, resolveRobotTypeFromAccid(accid), { signal });
  const listed = await ask({ signal }).catch(async (error) => {
    // The robot does not list its works. The library is loaded all the same, since this also stores it: the editor
    // needs it later, without internet.
    if (purpose === "editor") await loadLibrary().catch(() => {});
    throw error;
  });
  return build(listed, await loadLibrary(), language, purpose);
}

async function askForDances(options: Cancellation) {
  const { data } = await robotApi.boundTo(options).requestGetDanceList();
  return worksIn(data, Array.isArray(data.dances) ? data.dances : data.dance_list);
}
async function askForMotions(options: Cancellation) {
  const { data } = await robotApi.boundTo(options).requestGetAtomicMotionList();
  return worksIn(data, data.motion_list);
}

/** The works in the robot's reply. A refusal is an error, not an empty list. */
function worksIn(data: { result?: string }, list: unknown) {
  const entries = recordsOf(list);
  if (entries.length === 0 && isRefusal(data)) throw new Error(`The robot has answered "${data.result}"`);
  return entries;
}
