import { isRecord } from "@/core/fromOutside";
import { pathSegment } from "@/core/http/pathSegment";
import { request } from "@/core/http/request";

import { SUCCESS_CODE, unwrap } from "../knowledge/knowledgeApi";

/** Who a robot is to those who talk with it. The app knows its voice only, and sends the rest back as it came. */
export type RobotIdentity = Record<string, unknown>;

const pathOf = (accid: string) => `/base-prefix-tivra-manage/v1/agent/robots/${pathSegment(accid)}/identity`;

export async function getRobotIdentity(accid: string): Promise<RobotIdentity> {
  const reply = await request.get<Record<string, unknown>>(pathOf(accid));
  const data = unwrap(reply);
  const { data: _, ...own } = reply;
  // A robot without a record yet has an empty one, if the service says so.
  if (isRecord(data) && (own.code === SUCCESS_CODE || Object.keys(data).length > 0)) return data;
  // Without a code, the record may come as it is; a message alone is none.
  if (!data && !("code" in own) && Object.keys(own).some((field) => field !== "message")) return own;
  // Taken for the robot's record, the next change of its voice would wipe it.
  throw new Error("The reply holds no identity");
}
export const updateRobotIdentity = async (accid: string, identity: RobotIdentity) =>
  void unwrap(await request.put(pathOf(accid), identity, { silent: true }));
