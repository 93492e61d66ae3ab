import { router } from "expo-router";
import { useEffect, useEffectEvent, useState } from "react";

import { type Step, useFlow } from "@/core/flow";
import { textsOf } from "@/core/fromOutside";
import { showTip } from "@/core/overlays/lowerEdgeStore";
import { type Reply, robotApi, useRobotStore } from "@/robot-link";
import { ResponseTimeoutError } from "@/robot-link/robotMessage";
import { beginPatience, PATIENCE_MS, Refusal, succeed, tellFailure } from "@/screens/map/answers";
import { loadMap, NAVIGATING, READY, stopNavigation } from "@/screens/map/loadMap";
import { openMapRoute } from "@/screens/map/mapRoutes";
import { loadRoute } from "@/screens/map/tasks/loadRoute";
import { type RobotTask, routesOf, tasksOf } from "@/screens/map/tasks/robotTask";
import { i18n } from "@/texts";

const REFUSED = 70001;

/** Here, a robot may call a refusal a success. */
async function succeedHere<Data>(reply: Promise<Reply<Data>>) {
  const data = await succeed(reply);
  if ((data as { code?: unknown }).code === REFUSED) throw new Refusal();
  return data;
}

/** Why a job has failed, if that was a wait that has ended without an answer. */
const silenceOf = (error: unknown) =>
  [error, (error as Error).cause].find((reason) => reason instanceof ResponseTimeoutError);

/** Nothing else is told. */
function tellSilence(error: unknown): never {
  const silence = silenceOf(error);
  if (silence) tellFailure(silence);
  throw error;
}

/** First a map, which the robot then loads, and then one of its routes. What fails shows in what is not there. */
export function useSelectRoute(isOpen: boolean, onCancel: () => void) {
  const isConnected = useRobotStore(({ robot }) => robot.isConnected);
  const [maps, setMaps] = useState<string[]>([]);
  const [mapId, setMapId] = useState("");
  const [routes, setRoutes] = useState<RobotTask[]>([]);
  const [isBusy, setIsBusy] = useState(false);
  /** The route that the robot had loaded when the map was chosen. */
  const [loadedRoute, setLoadedRoute] = useState<unknown>("");

  const listing = useFlow(async (step) => {
    const { map_list } = await step(succeedHere(robotApi.until(step).requestGetMapList(PATIENCE_MS)));
    setMaps(textsOf(map_list));
  });
  const list = useEffectEvent(listing.run);
  useEffect(() => {
    if (isOpen && isConnected) list();
  }, [isOpen, isConnected]);

  const { run, stop } = useFlow(async (step, part: (step: Step) => Promise<unknown>) => {
    step.atEnd(() => setIsBusy(false));
    await step(part(step));
  });
  const choose = (name: string) => {
    setRoutes([]);
    setMapId(name);
    run(async (step) => {
      const loading = { onStage: () => setIsBusy(true), succeed: succeedHere };
      const wasLoaded = await step(loadMap(step, name, loading).catch(tellSilence));
      setIsBusy(false);
      setLoadedRoute(wasLoaded?.loaded_task_name ?? "");
      const asking = robotApi.until(step).requestGetAllTaskDetail(undefined, PATIENCE_MS);
      setRoutes(routesOf(tasksOf((await step(succeedHere(asking))).task_details)));
    });
  };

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
  /** Its screen is for the route that the robot has loaded: another one makes way first, unless the robot walks it. */
  const select = (id: string) => {
    if (!loadedRoute || loadedRoute === id) return open(id);
    run(async (step) => {
      try {
        const status = await step(succeed(robotApi.until(step).requestSystemStatus()));
        if (status.process_status !== NAVIGATING && status.loaded_task_name && status.loaded_task_name !== id) {
          setIsBusy(true);
          if (status.process_status === READY) await step(loadRoute(id, robotApi.until(step)));
          else {
            // It does not know where it is, and so loads no route. With its map loaded anew, it has none.
            const left = beginPatience();
            await step(stopNavigation(left()));
            await step(loadMap(step, mapId, { succeed: succeedHere, left }));
          }
        }
      } catch (error) {
        const silence = silenceOf(error);
        if (silence) return tellFailure(silence);
        console.warn("[tour] the route was not loaded", error);
        return showTip(i18n.t("map.routeRun.messages.loadTaskFailed"));
      }
      open(id);
    });
  };
  const configure = () => {
    close();
    router.push("/(tour)/config");
  };
  return { maps, mapId, routes, isBusy, choose, select, close, configure };
}
