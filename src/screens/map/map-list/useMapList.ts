import { router, useIsFocused } from "expo-router";
import { useState } from "react";

import { type Step, useFlow } from "@/core/flow";
import { stringsIn } from "@/core/fromOutside";
import { showTip } from "@/core/overlays/showTip";
import { useConfirm } from "@/core/overlays/useConfirm";
import { useWhile } from "@/core/useWhile";
import { currentMission } from "@/robot-controls/activity/missions";
import { robotApi, robotNow, useRobotStore } from "@/robot-link";
import { i18n } from "@/texts";

import { MAP_TIMEOUT_MS, requireMapSuccess, showError } from "../answers";
import { loadMap } from "../loadMap";
import { openMapScreen } from "../mapScreens";
import { poseOf, type RobotTask, routesOf, stationsOf } from "../tasks/robotTask";
import { readMapTasks } from "../tasks/useMapTasks";

/** The robot's maps, the selected one, and its guide points and routes. */
export function useMapList() {
  const isConnected = useRobotStore(({ robot }) => robot.isConnected);
  const isFocused = useIsFocused();
  const [maps, setMaps] = useState<string[]>([]);
  /** The map that the user has selected. "" until then. */
  const [selected, setSelected] = useState("");
  /** The guide points and routes of the selected map. Undefined until the robot has loaded it. */
  const [tasks, setTasks] = useState<RobotTask[]>();
  const [isActivating, setIsActivating] = useState(false);
  /** Until the user selects a map, the screen shows the name of the first one. The robot does not load that map yet. */
  const shown = maps.includes(selected) ? selected : (maps[0] ?? "");

  const listing = useFlow(async (step) => {
    try {
      const { map_list } = await step(requireMapSuccess(robotApi.boundTo(step).requestGetMapList(MAP_TIMEOUT_MS)));
      setMaps(stringsIn(map_list));
    } catch (error) {
      // If the link was lost, the list is requested again later.
      if (robotNow().isConnected) showError(error);
    }
  });

  /** Makes the robot load a map, and then calls `use`. */
  const loading = useFlow(async (step, name: string, use: (step: Step) => Promise<void>) => {
    step.atEnd(() => setIsActivating(false));
    try {
      const wasLoaded = await step(loadMap(step, name, () => setIsActivating(true)));
      if (!wasLoaded) showTip(i18n.t("map.mapList.activateMapSuccess"));
    } catch (error) {
      return showError(error);
    }
    setIsActivating(false);
    await step(use(step));
  });
  const read = async (step: Step) => setTasks(await step(readMapTasks(step)));
  const choose = (name: string) => {
    setSelected(name);
    setTasks(undefined);
    if (isConnected) loading.run(name, read);
  };
  const manage = (route: "/(map)/StationList" | "/(map)/RouteList") => {
    // The user has not selected this map. Loading it would end the tour that the robot is on.
    if (shown !== selected && currentMission("route")) return showTip(i18n.t("common.robotRunning"));
    loading.run(shown, async () => {
      setSelected(shown);
      openMapScreen(route, { mapId: shown });
    });
  };

  const refreshing = useFlow(async (step) => {
    const { loaded_map_name } = await step(requireMapSuccess(robotApi.boundTo(step).requestSystemStatus()));
    if (loaded_map_name === selected) await step(read(step));
  });
  /**
   * The user may have changed the guide points and routes on another screen, so they are read again. If the robot has
   * loaded another map meanwhile, the app neither reads that map's tasks nor loads the selected map again.
   */
  const comeBack = () => {
    listing.run();
    if (tasks) refreshing.run();
    else if (selected) loading.run(selected, read);
  };
  useWhile(isFocused && isConnected, { run: comeBack, stop: loading.stop });

  const deleting = useFlow(async (step, name: string) => {
    try {
      await step(requireMapSuccess(robotApi.requestDeleteMap(name, MAP_TIMEOUT_MS)));
    } catch (error) {
      return showError(error);
    }
    showTip(i18n.t("map.mapList.deleteMapSuccess"));
    setSelected("");
    setTasks(undefined);
    listing.run();
  });
  const { confirm, confirmDialog } = useConfirm();
  const remove = async () => {
    if (await confirm({ content: i18n.t("map.mapList.deleteMapConfirm") })) deleting.run(shown);
  };

  const stations = stationsOf(tasks ?? []);
  return {
    maps,
    selected,
    shown,
    choose,
    manage,
    isActivating,
    markers: stations.map(({ goals }, i) => ({ place: poseOf(goals[0]), label: String(i + 1) })),
    stationCount: stations.length,
    routeCount: routesOf(tasks ?? []).length,
    create: () => router.push("/(map)/mapCreate"),
    remove,
    confirmDialog,
  };
}
