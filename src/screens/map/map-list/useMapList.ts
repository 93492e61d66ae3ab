import { router, useIsFocused } from "expo-router";
import { useRef, useState } from "react";

import { type Step, useFlow } from "@/core/flow";
import { textsOf } from "@/core/fromOutside";
import { showTip } from "@/core/overlays/lowerEdgeStore";
import { useQuestion } from "@/core/overlays/useQuestion";
import { useFlows } from "@/core/useFlows";
import { useWhile } from "@/core/useWhile";
import { robotApi, robotNow, useRobotStore } from "@/robot-link";
import { i18n } from "@/texts";

import { PATIENCE_MS, succeed, tellFailure } from "../answers";
import { loadMap } from "../loadMap";
import { openMapRoute } from "../mapRoutes";
import { poseOf, type RobotTask, routesOf, stationsOf } from "../tasks/robotTask";
import { readTasks } from "../tasks/useTasks";

/** The robot's maps, the chosen one, and what it holds. */
export function useMapList() {
  const isConnected = useRobotStore(({ robot }) => robot.isConnected);
  const isFocused = useIsFocused();
  const [maps, setMaps] = useState<string[]>([]);
  const [selected, setSelected] = useState("");
  const [read, setRead] = useState<{ map: string; tasks: RobotTask[] }>();
  const [isActivating, setIsActivating] = useState(false);
  const shown = maps.includes(selected) ? selected : (maps[0] ?? "");

  const listing = useFlow(async (step) => {
    try {
      const { map_list } = await step(succeed(robotApi.until(step).requestGetMapList(PATIENCE_MS)));
      const names = textsOf(map_list);
      setMaps(names);
      setSelected((name) => (names.includes(name) ? name : ""));
    } catch (error) {
      // With a lost link, the list is asked for again.
      if (robotNow().isConnected) tellFailure(error);
    }
  });

  /** Only the newest wish counts: the robot, the picture, the markers and the numbers end on the same map. */
  const { run, stop } = useFlow(async (step, part: (step: Step) => Promise<unknown>) => {
    step.atEnd(() => setIsActivating(false));
    await step(part(step));
  });
  /** Tells whether the robot has the map by now. */
  async function load(step: Step, name: string) {
    try {
      const wasLoaded = await step(
        loadMap(step, name, { onStage: (stage) => setIsActivating(stage === "activating") }),
      );
      setIsActivating(false);
      if (!wasLoaded) showTip(i18n.t("map.mapList.activateMapSuccess"));
      return true;
    } catch (error) {
      tellFailure(error);
      return false;
    }
  }
  const readInto = async (step: Step, map: string) => setRead({ map, tasks: await step(readTasks(step)) });
  /** Chosen, but the screen was left, or there was no link, before the robot had it. */
  const unfinished = useRef("");
  const choose = (name: string) => {
    setSelected(name);
    setRead(undefined);
    unfinished.current = name;
    if (!isConnected) return;
    run(async (step) => {
      const isLoaded = await step(load(step, name));
      unfinished.current = "";
      if (isLoaded) await step(readInto(step, name));
    });
  };
  /** The lists of guide points and of routes are those of the map that the robot has loaded. */
  const manage = (route: "/(map)/StationList" | "/(map)/RouteList") =>
    run(async (step) => {
      if (!(await step(load(step, shown)))) return;
      setSelected(shown);
      openMapRoute(route, { mapId: shown });
    });
  /** Guide points and routes may have changed; what another map holds meanwhile is not for this one. */
  const refresh = () =>
    run(async (step) => {
      const { loaded_map_name } = await step(succeed(robotApi.until(step).requestSystemStatus()));
      if (loaded_map_name === selected) await step(readInto(step, selected));
    });

  const comeBack = () => {
    listing.run();
    if (selected && unfinished.current === selected) choose(selected);
    else if (selected) refresh();
  };
  useWhile(isFocused && isConnected, { run: comeBack, stop });

  /** Of two maps, both answers count. */
  const start = useFlows();
  const deleteMap = async (step: Step, name: string) => {
    try {
      await step(succeed(robotApi.requestDeleteMap(name, PATIENCE_MS)));
    } catch (error) {
      return tellFailure(error);
    }
    showTip(i18n.t("map.mapList.deleteMapSuccess"));
    setSelected((now) => (now === name ? "" : now));
    listing.run();
  };
  const { ask, question } = useQuestion();
  /** The map that the user was asked about; the list may change meanwhile. */
  const remove = async () => {
    if (await ask({ content: i18n.t("map.mapList.deleteMapConfirm") })) void start((step) => deleteMap(step, shown));
  };

  const tasks = selected && read?.map === selected ? read.tasks : [];
  const stations = stationsOf(tasks);
  return {
    maps,
    selected,
    shown,
    choose,
    manage,
    isActivating,
    markers: stations.map(({ goals }, i) => ({ place: poseOf(goals[0]), label: String(i + 1) })),
    stationCount: stations.length,
    routeCount: routesOf(tasks).length,
    create: () => router.push("/(map)/mapCreate"),
    remove,
    question,
  };
}
