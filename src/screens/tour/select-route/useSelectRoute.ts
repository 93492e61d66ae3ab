import { router } from "expo-router";
import { useState } from "react";

import { type Step, useFlow } from "@/core/flow";
import { plainText, stringsIn } from "@/core/fromOutside";
import { showTip } from "@/core/overlays/showTip";
import { type Reply, robotApi } from "@/robot-link";
import { isRobotBusy } from "@/robot-link/linkEnd";
import { Refusal } from "@/robot-link/robotMessage";
import { useReading } from "@/robot-link/useReading";
import { MAP_TIMEOUT_MS, requireMapSuccess, showError } from "@/screens/map/answers";
import { loadMap } from "@/screens/map/loadMap";
import { openMapScreen } from "@/screens/map/mapScreens";
import { type RobotTask, routesOf } from "@/screens/map/tasks/robotTask";
import { readMapTasks } from "@/screens/map/tasks/useMapTasks";
import { i18n } from "@/texts";

const REFUSED = 70001;

/** For these commands, the robot may report a refusal as a success with the code 70001. */
async function unwrap<Data>(reply: Promise<Reply<Data>>) {
  const data = await requireMapSuccess(reply);
  if ((data as { code?: unknown }).code === REFUSED) throw new Refusal();
  return data;
}

/** The user selects a map, which the robot then loads, and then one of its routes. */
export function useSelectRoute(isOpen: boolean, onCancel: () => void) {
  const [maps, setMaps] = useState<string[]>([]);
  const [mapId, setMapId] = useState("");
  const [routes, setRoutes] = useState<RobotTask[]>([]);
  /** The route that the robot had loaded when the user selected the map. */
  const [loadedRoute, setLoadedRoute] = useState("");
  const [isBusy, setIsBusy] = useState(false);

  const { run, stop, isRunning } = useFlow(async (step, work: (step: Step) => Promise<void>) => {
    step.atEnd(() => setIsBusy(false));
    await step(work(step));
  });
  const choose = (name: string) => {
    setRoutes([]);
    setMapId(name);
    run(async (step) => {
      try {
        const status = await step(loadMap(step, name, () => setIsBusy(true), unwrap));
        setIsBusy(false);
        setLoadedRoute(plainText(status?.loaded_task_name));
        setRoutes(routesOf(await step(readMapTasks(step, unwrap))));
      } catch (error) {
        // After a refusal, the dialog shows that there are no routes.
        if (!(error instanceof Refusal)) showError(error);
      }
    });
  };
  const listing = useReading(async (step) => {
    const { map_list } = await step(unwrap(robotApi.boundTo(step).requestGetMapList(MAP_TIMEOUT_MS)));
    setMaps(stringsIn(map_list));
  }, isOpen);

  function close() {
    stop();
    listing.stop();
    onCancel();
    setMapId("");
    setRoutes([]);
  }
  const open = (id: string) => {
    close();
    openMapScreen("/(map)/RouteRun", { id, mapId });
  };
  /** The screen of a tour closes if the robot has loaded another route. So the robot loads the selected route first. */
  const select = (id: string) => {
    if (!loadedRoute || loadedRoute === id || isRobotBusy()) return open(id);
    run(async (step) => {
      setIsBusy(true);
      try {
        await step(requireMapSuccess(robotApi.boundTo(step).requestLoadTask(id, MAP_TIMEOUT_MS)));
      } catch {
        return showTip(i18n.t("common.loadTaskFailed"));
      }
      open(id);
    });
  };
  const configure = () => {
    close();
    router.push("/(tour)/config");
  };
  return { maps, mapId, routes, isBusy, isAsking: isRunning, choose, select, close, configure };
}
