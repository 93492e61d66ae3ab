import { isRecord } from "@/core/fromOutside";
import { pathSegment } from "@/core/http/pathSegment";
import { request } from "@/core/http/request";

import { unwrap } from "../knowledge/knowledgeApi";

/** Who a robot is to those who talk with it. The app knows its voice only, and sends the rest back as it came. */
export type RobotIdentity = Record<string, unknown>;

const pathOf = (accid: string) => `/base-prefix-tivra-manage/v1/agent/robots/${pathSegment(accid)}/identity`;

export async function getRobotIdentity(accid: string): Promise<RobotIdentity> {
  const reply = await request.get<Record<string, unknown>>(pathOf(accid));
  const { data, ...own } = { data: unwrap(reply), ...reply };
  // Without a code, the record may come as it is.
  const identity = data || ("code" in own ? {} : own);
  // Taken for the robot's record, the next change of its voice would wipe it.
  if (!isRecord(identity) || Object.keys(identity).length === 0) throw new Error("The reply holds no identity");
  return identity;
}

export const updateRobotIdentity = async (accid: string, identity: RobotIdentity) =>
  void unwrap(await request.put(pathOf(accid), identity, { silent: true }));
