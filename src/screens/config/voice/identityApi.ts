import { isRecord } from "@/core/fromOutside";
import { pathSegment } from "@/core/http/pathSegment";
import { request } from "@/core/http/request";

import { SUCCESS_CODE, unwrap } from "../knowledge/knowledgeApi";

/**
 * How the robot presents itself in conversations. The app only uses the `voice`, and sends the other fields back
 * unchanged.
 */
export type RobotIdentity = Record<string, unknown>;

const pathOf = (accid: string) => `/base-prefix-tivra-manage/v1/agent/robots/${pathSegment(accid)}/identity`;

export async function getRobotIdentity(accid: string): Promise<RobotIdentity> {
  const reply = await request.get<Record<string, unknown>>(pathOf(accid));
  const data = unwrap(reply);
  const { data: _, ...others } = reply;
  // The record of a new robot is empty. An empty record is accepted only with the success code.
  if (isRecord(data) && (others.code === SUCCESS_CODE || Object.keys(data).length > 0)) return data;
  // Some replies are the record itself, without a code. A reply with only a message is not a record.
  if (!data && !("code" in others) && Object.keys(others).some((field) => field !== "message")) return others;
  // Any other reply must not count as the robot's record: the next change of the voice would write it back.
  throw new Error("The reply holds no identity");
}
export const updateRobotIdentity = async (accid: string, identity: RobotIdentity) =>
  void unwrap(await request.put(pathOf(accid), identity, { silent: true }));
