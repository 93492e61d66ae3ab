import { getIsSim } from "@/core/buildSwitches";
import { createFlow, pause } from "@/core/flow";
import { fieldsOf, isRecord, plainText } from "@/core/fromOutside";
import { pathSegment } from "@/core/http/pathSegment";
import { refusal } from "@/core/http/refusal";
import { type CallOptions, request } from "@/core/http/request";
import { until } from "@/core/until";
import { useUserStore } from "@/core/useUserStore";
import { createStoredStore } from "@/platform/createStoredStore";

import { isUnidentified, robotNow, useRobotStore } from "./useRobotStore";

/** The app uses one field only. The others are sent back to the robot unchanged. */
type RobotConfig = {
  /** The access key of the robot's owner. */
  access_key?: unknown;
  [field: string]: unknown;
};

/** One of the user's robots, as the registry lists it. */
export type BoundRobot = {
  /** The robot's `accid`. */
  sn: string;
  name?: string;
  /** "online". Anything else counts as offline. */
  status?: string;
  last_online?: string;
  /** In seconds. */
  usage_duration?: number;
  /** In per cent, like the battery. */
  wifi_signal?: number;
  battery_level?: number;
  firmware_ver?: string;
};

const config = "/base-prefix-robot-config/api/config";
const registry = "/base-prefix-corvane/corvane";
const TRY_AGAIN_AFTER = 10_000;

export const getRobotConfig = (options?: CallOptions) => request.get<RobotConfig>(config, options);
export const setRobotConfig = (changed: RobotConfig, options?: CallOptions) => request.post(config, changed, options);
export const getUserAccessKey = (options?: CallOptions) =>
  request.get<{ data?: { access_key?: unknown } }>(`${registry}/user/profile`, options);
export const getRobotList = () => request.get<{ data?: { list?: BoundRobot[] } }>(`${registry}/robots`);

/**
 * Binds the connected robot to the signed-in user, unless it already has an owner. Once `signal` is aborted, nothing is
 * written.
 */
export async function getAndSetRobotConfig(options?: CallOptions): Promise<unknown> {
  const { accid } = robotNow();
  const { token } = useUserStore.getState();
  const current = await readConfig(options);
  if (plainText(current.access_key)) return current;
  const { data } = await getUserAccessKey(options);
  const access_key = plainText(data?.access_key);
  if (!access_key) throw refusal("the registry gave no access key", options);
  if (useUserStore.getState().token !== token) throw refusal("the user has changed", options);
  // In simulator mode, binding works without a link.
  if (!getIsSim()) requireLink(options, accid);
  return setRobotConfig({ ...current, access_key }, options);
}

type Owners = Record<string, string | undefined>;
/**
 * The robots that still have to be bound, each with the account that has connected it. The app may be closed before
 * they have internet access.
 */
const useUnbound = createStoredStore(
  "unbound-robots-storage",
  { saved: ["owners"], load: ({ owners }) => ({ owners: fieldsOf(owners, "string") }) },
  () => ({ owners: {} as Owners }),
);
const rememberOwner = (accid: string, owner?: string) =>
  useUnbound.setState(({ owners }) => ({ owners: { ...owners, [accid]: owner } }));

/** Continues to bind a robot when it is connected again, for example after a restart of the app. */
export const watchUnbound = () =>
  useRobotStore.subscribe(({ robot }, { robot: before }) => {
    const { accid, hasReported } = robot;
    const isNew = hasReported && !(before.hasReported && before.accid === accid);
    const owner = useUnbound.getState().owners[accid];
    if (isNew && accid && owner && owner === useUserStore.getState().phonenumber) bindOnceOnline();
  });

const binding = createFlow();

/** Binds the connected robot in the background. Retries until this succeeds, or until the robot or the user changes. */
export const bindOnceOnline = () =>
  binding.run(async (step) => {
    // A robot that has just started may take a while to report its id.
    await step(until(useRobotStore, ({ robot }) => robot.accid !== "" || !robot.isConnected));
    const { accid } = robotNow();
    rememberOwner(accid, useUserStore.getState().phonenumber ?? undefined);
    const subject = () => `${robotNow().accid} ${useUserStore.getState().token}`;
    const meant = subject();
    while (subject() === meant) {
      try {
        await step(getAndSetRobotConfig({ signal: step.signal, silent: true }));
        return rememberOwner(accid);
      } catch {
        await step(pause(TRY_AGAIN_AFTER));
      }
    }
  });

/**
 * Gives the connected robot another owner, or none, and unbinds it in the registry. A robot that is no longer the
 * user's stays as it is: another tablet may have unbound it, and another user may own it by now.
 */
export async function resetConfigRobot(accessKey: string, sn: string): Promise<unknown> {
  const robot = pathSegment(sn);
  binding.stop();
  rememberOwner(sn);
  const robots = (await getRobotList()).data?.list;
  if (Array.isArray(robots) && !robots.some((bound) => bound.sn === sn)) return;
  const current = await readConfig();
  requireLink(undefined, sn);
  await setRobotConfig({ ...current, access_key: accessKey });
  return request.delete(`${registry}/robots/${robot}/unbind`);
}

/**
 * Without the link, something else may answer at the robot's address, such as another user's robot. After a gap in the
 * link, this is only ruled out when the robot has reported again.
 */
function requireLink(options?: CallOptions, sn?: string) {
  const robot = robotNow();
  if (!robot.isConnected || isUnidentified(robot) || (sn && sn !== robot.accid))
    throw refusal("the robot is no longer connected", options);
}

/** An empty reply, or anything but an object, must not be written back: it would erase the robot's configuration. */
async function readConfig(options?: CallOptions) {
  const current: unknown = await getRobotConfig(options);
  if (!isRecord(current) || Object.keys(current).length === 0) {
    throw refusal("the robot's configuration is unreadable", options);
  }
  return current as RobotConfig;
}
