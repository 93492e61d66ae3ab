import { router, useIsFocused } from "expo-router";
import { useRef, useState } from "react";

import { type Step, useFlow } from "@/core/flow";
import { stringsIn } from "@/core/fromOutside";
import { showTip } from "@/core/overlays/showTip";
import { useConfirm } from "@/core/overlays/useConfirm";
import { useFlows } from "@/core/useFlows";
import { useWhile } from "@/core/useWhile";
import { currentMission } from "@/robot-controls/activity/missions";
import { robotApi, robotNow, useRobotStore } from "@/robot-link";
import { i18n } from "@/texts";

import { TIMEOUT_MS, requireSuccess, showError } from "../answers";
import { loadMap } from "../loadMap";
import { openMapRoute } from "../mapRoutes";
import { poseOf, type RobotTask, routesOf, stationsOf } from "../tasks/robotTask";
import { readTasks } from "../tasks/useTasks";

/** The robot's maps, the selected one, and its guide points and routes. */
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
      const { map_list } = await step(requireSuccess(robotApi.boundTo(step).requestGetMapList(TIMEOUT_MS)));
      const names = stringsIn(map_list);
      setMaps(names);
      setSelected((name) => (names.includes(name) ? name : ""));
    } catch (error) {
      // If the link was lost, the list is requested again later.
      if (robotNow().isConnected) showError(error);
    }
  });

  /**
   * Only the latest request counts, so that the robot, the picture, the markers and the numbers end up on the same map.
   */
  const { run, stop } = useFlow(async (step, part: (step: Step) => Promise<unknown>) => {
    step.atEnd(() => setIsActivating(false));
    await step(part(step));
  });
  /** Resolves with whether the robot has loaded the map. */
  async function load(step: Step, name: string) {
    try {
      const wasLoaded = await step(loadMap(step, name, { onStage: (stage) => setIsActivating(stage === "loading") }));
      setIsActivating(false);
      if (!wasLoaded) showTip(i18n.t("map.mapList.activateMapSuccess"));
      return true;
    } catch (error) {
      showError(error);
      return false;
    }
  }
  const readInto = async (step: Step, map: string) => setRead({ map, tasks: await step(readTasks(step)) });
  /** A selected map that the robot has not loaded yet, because the user has left the screen or there was no link. */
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
  /** Loads the map first: the lists of guide points and routes are always those of the loaded map. */
  const manage = (route: "/(map)/StationList" | "/(map)/RouteList") =>
    run(async (step) => {
      // The user has not selected this map. Loading it would end the tour that the robot is on.
      if (shown !== selected && currentMission("route")) return showTip(i18n.t("common.robotRunning"));
      if (!(await step(load(step, shown)))) return;
      setSelected(shown);
      openMapRoute(route, { mapId: shown });
    });
  /** The guide points and routes may have changed. If the robot has loaded another map meanwhile, they are not read. */
  const refresh = () =>
    run(async (step) => {
      const { loaded_map_name } = await step(requireSuccess(robotApi.boundTo(step).requestSystemStatus()));
      if (loaded_map_name === selected) await step(readInto(step, selected));
    });

  const comeBack = () => {
    listing.run();
    if (selected && unfinished.current === selected) choose(selected);
    else if (selected) refresh();
  };
  useWhile(isFocused && isConnected, { run: comeBack, stop });

  /** Each deletion is a flow of its own, so that the answers for two maps are both used. */
  const start = useFlows();
  const removeMap = async (step: Step, name: string) => {
    try {
      await step(requireSuccess(robotApi.requestDeleteMap(name, TIMEOUT_MS)));
    } catch (error) {
      return showError(error);
    }
    showTip(i18n.t("map.mapList.deleteMapSuccess"));
    setSelected((now) => (now === name ? "" : now));
    listing.run();
  };
  const { confirm, confirmDialog } = useConfirm();
  /** Deletes the map that the user was asked about, even if the list changes meanwhile. */
  const remove = async () => {
    if (await confirm({ content: i18n.t("map.mapList.deleteMapConfirm") }))
      void start((step) => removeMap(step, shown));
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
    confirmDialog,
  };
}
