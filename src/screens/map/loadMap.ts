import type { Step } from "@/core/flow";
import { robotApi } from "@/robot-link";
import { MAPPING } from "@/robot-link/robotApi";
import { Refusal } from "@/robot-link/robotMessage";
import { i18n } from "@/texts";

import { MAP_TIMEOUT_MS, requireMapSuccess } from "./answers";

/** With a loaded map, the robot can neither load another one nor create one. */
export async function unloadMap(step: Step) {
  try {
    await step(requireMapSuccess(robotApi.boundTo(step).requestStopNavi(MAP_TIMEOUT_MS)));
  } catch (cause) {
    throw new Refusal(i18n.t("map.mapList.stopNavigationFailed"), { cause });
  }
}

/**
 * Makes the robot load a map, since what it reports about guide points and routes is always for its loaded map.
 * Resolves with the robot's status if the map was already loaded. Otherwise, `onSlow` is called, because loading takes
 * the robot a while. `unwrap` rejects if the robot has refused a command.
 */
export async function loadMap(step: Step, name: string, onSlow: () => void, unwrap = requireMapSuccess) {
  const robot = robotApi.boundTo(step);
  const status = await step(unwrap(robot.requestSystemStatus(MAP_TIMEOUT_MS)));
  if (status.loaded_map_name === name) return status;
  // Loading a map would destroy the one that the robot is making. The user can finish that one with "Create Map".
  if (status.process_status === MAPPING) throw new Refusal(i18n.t("common.robotRunning"));
  onSlow();
  if (status.loaded_map_name !== "") await step(unloadMap(step));
  await step(unwrap(robot.requestActiveMap(name, MAP_TIMEOUT_MS)));
  return undefined;
}
