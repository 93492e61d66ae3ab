import { getIsSim } from "@/core/buildSwitches";
import { createFlow, pause } from "@/core/flow";
import { isRecord, plainText } from "@/core/fromOutside";
import { pathSegment } from "@/core/http/pathSegment";
import { refusal } from "@/core/http/refusal";
import { type Quiet, request } from "@/core/http/request";
import { until } from "@/core/until";
import { useUserStore } from "@/core/useUserStore";

import { robotNow, useRobotStore } from "./useRobotStore";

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
const TRY_AGAIN_AFTER = 10_000;

export const getRobotConfig = (options?: Quiet) => request.get<RobotConfig>(config, options);
export const setRobotConfig = (changed: RobotConfig, options?: Quiet) => request.post(config, changed, options);
export const getUserAccessKey = (options?: Quiet) =>
  request.get<{ data?: { access_key?: unknown } }>(`${registry}/user/profile`, options);
export const getRobotList = () => request.get<{ data?: { list?: BoundRobot[] } }>(`${registry}/robots`);

/** Binds the connected robot to the signed-in user, unless it belongs to somebody. Once aborted it writes nothing. */
export async function getAndSetRobotConfig(options?: Quiet): Promise<unknown> {
  const { accid } = robotNow();
  const current = await readConfig(options);
  if (plainText(current.access_key)) return current;
  const { data } = await getUserAccessKey(options);
  const access_key = plainText(data?.access_key);
  if (!access_key) throw refusal("the registry gave no access key", options);
  // The simulator's robot is bound without a link.
  if (!getIsSim()) demandLink(options, accid);
  return setRobotConfig({ ...current, access_key }, options);
}

const binding = createFlow();

/** Goes on trying in the background, as long as neither the robot nor the user is another one. */
export const bindOnceOnline = () =>
  binding.run(async (step) => {
    // A robot that has just started may be slow to tell who it is.
    await step(until(useRobotStore, ({ robot }) => robot.accid !== "" || !robot.isConnected));
    const subject = () => `${robotNow().accid} ${useUserStore.getState().token}`;
    const meant = subject();
    while (subject() === meant) {
      try {
        return void (await step(getAndSetRobotConfig({ signal: step.signal, silent: true })));
      } catch {
        await step(pause(TRY_AGAIN_AFTER));
      }
    }
  });

/** Gives the connected robot another owner, or none, and has the registry forget it. */
export async function resetConfigRobot(accessKey: string, sn: string): Promise<unknown> {
  const robot = pathSegment(sn);
  binding.stop();
  const current = await readConfig();
  demandLink(undefined, sn);
  await setRobotConfig({ ...current, access_key: accessKey });
  return request.delete(`${registry}/robots/${robot}/unbind`);
}

/** Without the link, whatever answers at the robot's address may be something else, or somebody else's robot. */
function demandLink(options?: Quiet, sn?: string) {
  const { isConnected, accid } = robotNow();
  if (!isConnected || (sn && sn !== accid)) throw refusal("the robot is no longer connected", options);
}

/** Written back, an empty reply or anything but an object would cost the robot its configuration. */
async function readConfig(options?: Quiet) {
  const current: unknown = await getRobotConfig(options);
  if (!isRecord(current) || Object.keys(current).length === 0) {
    throw refusal("the robot's configuration is unreadable", options);
  }
  return current as RobotConfig;
}
