import { createFlow, pause } from "@/core/flow";
import { isRecord, plainText } from "@/core/fromOutside";
import { pathSegment } from "@/core/http/pathSegment";
import { refuseCall } from "@/core/http/refuseCall";
import { type CallOptions, request } from "@/core/http/request";
import { useUserStore } from "@/core/useUserStore";

/** The app only uses `access_key`. All other fields are sent back to the robot unchanged. */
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
  /** "online" if the cloud can reach the robot. Anything else counts as offline. */
  status?: string;
  last_online?: string;
  /** In seconds. */
  usage_duration?: number;
  /** In per cent. */
  wifi_signal?: number;
  /** In per cent. */
  battery_level?: number;
  firmware_ver?: string;
};

const config = "/base-prefix-robot-config/api/config";
const registry = "/base-prefix-corvane/corvane";
const RETRY_MS = 10_000;

export const getRobotConfig = (options?: CallOptions) => request.get<RobotConfig>(config, options);
export const setRobotConfig = (changed: RobotConfig, options?: CallOptions) => request.post(config, changed, options);
export const getUserAccessKey = (options?: CallOptions) =>
  request.get<{ data?: { access_key?: unknown } }>(`${registry}/user/profile`, options);
export const getRobotList = () => request.get<{ data?: { list?: BoundRobot[] } }>(`${registry}/robots`);

/** Binds the connected robot to the signed-in user, unless it already has an owner. */
export async function getAndSetRobotConfig(options?: CallOptions): Promise<unknown> {
  const current = await readConfig(options);
  if (plainText(current.access_key)) return current;
  const { data } = await getUserAccessKey(options);
  const access_key = plainText(data?.access_key);
  if (!access_key) throw refuseCall("the registry gave no access key", options);
  return setRobotConfig({ ...current, access_key }, options);
}

const binding = createFlow();

/** Binds the connected robot in the background. Retries until this succeeds, or until the user signs out. */
export const bindOnceOnline = () =>
  binding.run(async (step) => {
    const { token } = useUserStore.getState();
    while (useUserStore.getState().token === token) {
      try {
        return void (await step(getAndSetRobotConfig({ signal: step.signal, silent: true })));
      } catch {
        await step(pause(RETRY_MS));
      }
    }
  });

/** Gives the connected robot another owner, or none, and unbinds it in the registry. */
export async function resetConfigRobot(accessKey: string, sn: string): Promise<unknown> {
  // `pathSegment` throws if the serial number is invalid. Nothing has been changed by then.
  const robot = pathSegment(sn);
  // Otherwise, the app would soon bind the robot again.
  binding.stop();
  await setRobotConfig({ ...(await readConfig()), access_key: accessKey });
  return request.delete(`${registry}/robots/${robot}/unbind`);
}

/** An empty reply, or anything but an object, must not be written back: it would erase the robot's configuration. */
async function readConfig(options?: CallOptions) {
  const current: unknown = await getRobotConfig(options);
  if (!isRecord(current) || Object.keys(current).length === 0) {
    throw refuseCall("the robot's configuration is unreadable", options);
  }
  return current as RobotConfig;
}
