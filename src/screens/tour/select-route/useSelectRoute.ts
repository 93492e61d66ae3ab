import { router } from "expo-router";
import { useState } from "react";

import { type Step, useFlow } from "@/core/flow";
import { plainText, stringsIn } from "@/core/fromOutside";
import { showTip } from "@/core/overlays/showTip";
import { type Reply, robotApi } from "@/robot-link";
import { isRobotBusy } from "@/robot-link/linkEnd";
import { ResponseTimeoutError } from "@/robot-link/robotMessage";
import { useReading } from "@/robot-link/useReading";
import { TIMEOUT_MS, Refusal, requireSuccess, showError } from "@/screens/map/answers";
import { loadMap } from "@/screens/map/loadMap";
import { openMapRoute } from "@/screens/map/mapRoutes";
import { type RobotTask, routesOf } from "@/screens/map/tasks/robotTask";
import { readTasks } from "@/screens/map/tasks/useTasks";
import { i18n, type TextKey } from "@/texts";

const REFUSED = 70001;

/** For these commands, the robot may report a refusal as a success with the code 70001. */
async function unwrap<Data>(reply: Promise<Reply<Data>>) {
  const data = await requireSuccess(reply);
  if ((data as { code?: unknown }).code === REFUSED) throw new Refusal();
  return data;
}

/**
 * The user selects a map, which the robot then loads, and then one of its routes. If the robot refuses to load the map,
 * no message is shown: the list of routes stays empty.
 */
export function useSelectRoute(isOpen: boolean, onCancel: () => void) {
  const [maps, setMaps] = useState<string[]>([]);
  const [mapId, setMapId] = useState("");
  const [routes, setRoutes] = useState<RobotTask[]>([]);
  /** The route that the robot had loaded when the user has selected the map. */
  const [loadedRoute, setLoadedRoute] = useState("");
  const [isBusy, setIsBusy] = useState(false);

  /** If the robot does not answer, the user is always told. A refusal is shown only if there is a text for it. */
  const { run, stop, isRunning } = useFlow(async (step, part: (step: Step) => Promise<unknown>, refusal?: TextKey) => {
    step.atEnd(() => setIsBusy(false));
    try {
      await step(part(step));
    } catch (error) {
      const silence = [error, (error as Error).cause].find((reason) => reason instanceof ResponseTimeoutError);
      if (silence) showError(silence);
      else if (refusal) showTip(i18n.t(refusal));
      throw error;
    }
  });
  const choose = (name: string) => {
    setRoutes([]);
    setMapId(name);
    run(async (step) => {
      const status = await step(loadMap(step, name, { onStage: () => setIsBusy(true), unwrap }));
      setIsBusy(false);
      setLoadedRoute(plainText(status?.loaded_task_name));
      setRoutes(routesOf(await step(readTasks(step, unwrap))));
    });
  };
  const list = async (step: Step) => {
    // Continues after the link was lost while a map was being loaded.
    if (mapId && routes.length === 0) choose(mapId);
    const { map_list } = await step(unwrap(robotApi.boundTo(step).requestGetMapList(TIMEOUT_MS)));
    setMaps(stringsIn(map_list));
  };
  const listing = useReading(list, isOpen);

  function close() {
    stop();
    listing.stop();
    onCancel();
    setMapId("");
    setRoutes([]);
  }
  const open = (id: string) => {
    close();
    openMapRoute("/(map)/RouteRun", { id, mapId });
  };
  /** The screen of a route closes if the robot has loaded another one. So that one is replaced first. */
  const select = (id: string) => {
    if (!loadedRoute || loadedRoute === id || isRobotBusy()) return open(id);
    run(async (step) => {
      setIsBusy(true);
      await step(requireSuccess(robotApi.boundTo(step).requestLoadTask(id, TIMEOUT_MS)));
      open(id);
    }, "common.loadTaskFailed");
  };
  const configure = () => {
    close();
    router.push("/(tour)/config");
  };
  return { maps, mapId, routes, isBusy, isAsking: isRunning, choose, select, close, configure };
}
