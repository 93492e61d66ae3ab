import { router, useIsFocused } from "expo-router";
import { useState } from "react";

import { useFlow } from "@/core/flow";
import { goBack } from "@/core/goBack";
import { showTip } from "@/core/overlays/lowerEdgeStore";
import { robotApi, useWebSocket } from "@/robot-link";
import { UnreadableFrame } from "@/robot-link/readMessage";
import { i18n } from "@/texts";

import { beginPatience, PATIENCE_MS, succeed, tellFailure } from "../answers";
import { stopNavigation } from "../loadMap";

/** Has the robot map its surroundings, and keep the map under a name. */
export function useMapCreate() {
  const isFocused = useIsFocused();
  const [isMapping, setIsMapping] = useState(false);
  const [isNaming, setIsNaming] = useState(false);
  const [name, setName] = useState("");

  const starting = useFlow(async (step) => {
    const left = beginPatience();
    try {
      // Whatever else it says: only a loaded map keeps it from mapping.
      const { data } = await step(robotApi.until(step).requestSystemStatus(left()));
      if (typeof data.loaded_map_name === "string" && data.loaded_map_name !== "") await step(stopNavigation(left()));
      await step(succeed(robotApi.until(step).requestStartMapping(left())));
    } catch (error) {
      return tellFailure(error);
    }
    setIsMapping(true);
    showTip(i18n.t("map.mapCreate.startMapping"));
  });

  const saving = useFlow(async (step, map: string) => {
    try {
      await step(succeed(robotApi.until(step).requestSaveMap(map, PATIENCE_MS)));
    } catch (error) {
      return tellFailure(error);
    }
    showTip(i18n.t("map.mapCreate.saveMapSuccess"));
    setName("");
    setIsMapping(false);
    router.push("/(tour)/config");
  });

  const ending = useFlow(async (step) => {
    try {
      await step(succeed(robotApi.until(step).requestStopMapping(PATIENCE_MS)));
      setIsMapping(false);
    } catch (error) {
      tellFailure(error);
    }
    goBack();
  });

  useWebSocket({
    onError: (error) =>
      isFocused && error instanceof UnreadableFrame && showTip(i18n.t("map.mapCreate.parseMessageFailed")),
  });

  return {
    isMapping,
    /** The picture grows only for whoever looks at it. */
    isGrowing: isMapping && isFocused,
    isStarting: starting.isRunning,
    isSaving: saving.isRunning,
    isEnding: ending.isRunning,
    isNaming,
    name,
    start: () => starting.run(),
    askForName: () => setIsNaming(true),
    closeName: () => setIsNaming(false),
    save(typed: string) {
      setName(typed);
      setIsNaming(false);
      saving.run(typed);
    },
    cancel() {
      setName("");
      if (isMapping) ending.run();
      else goBack();
    },
  };
}
