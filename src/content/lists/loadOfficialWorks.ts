import { resolveRobotTypeFromAccid } from "@/core/robotTypes";
import { robotApi } from "@/robot-link";

import { fetchHubDefaultDanceList, fetchHubDefaultMotionList } from "../cloud/contentApi";
import { buildOfficialActionListFromHub, buildOfficialDanceListFromHub } from "../works/officialWorks";
import { officialActionToWorkItem, officialDanceToWorkItem } from "../works/toWorkItem";
import { type OfficialKind, officialLibraryCache } from "./officialLibraryCache";

type Moment = { accid: string; language: string; isOnline: boolean };

const fetchers = { dances: fetchHubDefaultDanceList, motions: fetchHubDefaultMotionList };

/** The official library of a robot type: from the cloud, or as it last came from there. */
async function loadLibrary(kind: OfficialKind, robotType: string, isOnline: boolean) {
  if (!isOnline) return officialLibraryCache.load(kind, robotType);
  const rows = await fetchers[kind]({ robotType });
  if (!rows) throw new Error(`No ${kind} in the reply`);
  await officialLibraryCache.save(kind, robotType, rows);
  return rows;
}

/** The robot is asked first: without its list, the library says nothing. */
export async function loadOfficialDances({ accid, language, isOnline }: Moment) {
  const { dances, dance_list } = (await robotApi.requestGetDanceList()).data;
  const rows = await loadLibrary("dances", resolveRobotTypeFromAccid(accid), isOnline);
  const robotDances = Array.isArray(dances) ? dances : dance_list;
  return buildOfficialDanceListFromHub(robotDances, rows, language).map(officialDanceToWorkItem);
}

export async function loadOfficialActions({ accid, language, isOnline }: Moment) {
  const { motion_list } = (await robotApi.requestGetAtomicMotionList()).data;
  const rows = await loadLibrary("motions", resolveRobotTypeFromAccid(accid), isOnline);
  return buildOfficialActionListFromHub(motion_list, rows, language).map(officialActionToWorkItem);
}
