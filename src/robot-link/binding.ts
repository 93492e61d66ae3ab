import { getIsSim } from "@/core/buildSwitches";
import { isRecord } from "@/core/fromOutside";
import { pathSegment } from "@/core/http/pathSegment";
import { refusal } from "@/core/http/refusal";
import { request, type RequestOptions } from "@/core/http/request";

import { useRobotStore } from "./useRobotStore";

/** The app knows one field; the others go back to the robot as they came. */
type RobotConfig = {
  /** Of the user to whom the robot belongs. */
  access_key?: unknown;
  [field: string]: unknown;
};

/** A robot of the user, as the registry knows it. */
export type BoundRobot = {
  /** The robot's `accid`. */
  sn: string;
  name?: string;
  /** "online", or offline. */
  status?: string;
  last_online?: string;
  /** Seconds. */
  usage_duration?: number;
  /** Per cent, as is the battery. */
  wifi_signal?: number;
  battery_level?: number;
  firmware_ver?: string;
};

const config = "/base-prefix-robot-config/api/config";
const registry = "/base-prefix-corvane/corvane";

type Cancellation = Pick<RequestOptions, "signal">;
export const getRobotConfig = (options?: Cancellation) => request.get<RobotConfig>(config, options);
export const setRobotConfig = (changed: RobotConfig, options?: Cancellation) => request.post(config, changed, options);
export const getUserAccessKey = (options?: Cancellation) =>
  request.get<{ data?: { access_key?: unknown } }>(`${registry}/user/profile`, options);
export const getRobotList = () => request.get<{ data?: { list?: BoundRobot[] } }>(`${registry}/robots`);

/** Binds the connected robot to the signed-in user, unless it belongs to somebody. Once aborted it writes nothing. */
export async function getAndSetRobotConfig(options?: Cancellation): Promise<unknown> {
  const current = await readConfig(options);
  if (isKey(current.access_key)) return current;
  const { data } = await getUserAccessKey(options);
  if (!isKey(data?.access_key)) throw refusal("the registry gave no access key");
  // The simulator's robot is bound without a link.
  if (!getIsSim()) demandLink();
  return setRobotConfig({ ...current, access_key: data.access_key }, options);
}

/** Gives the connected robot another owner, or none, and has the registry forget it. */
export async function resetConfigRobot(accessKey: string, sn: string): Promise<unknown> {
  const robot = pathSegment(sn);
  const current = await readConfig();
  demandLink(sn);
  await setRobotConfig({ ...current, access_key: accessKey });
  return request.delete(`${registry}/robots/${robot}/unbind`);
}

/** Without the link, whatever answers at the robot's address may be something else, or somebody else's robot. */
function demandLink(sn?: string) {
  const { isConnected, accid } = useRobotStore.getState().robot;
  if (!isConnected || (sn && sn !== accid)) throw refusal("the robot is no longer connected");
}

/** Written back, an empty reply or anything but an object would cost the robot its configuration. */
async function readConfig(options?: Cancellation) {
  const current: unknown = await getRobotConfig(options);
  if (!isRecord(current) || Object.keys(current).length === 0) {
    throw refusal("the robot's configuration is unreadable");
  }
  return current as RobotConfig;
}

const isKey = (value: unknown): value is string => typeof value === "string" && value !== "";
