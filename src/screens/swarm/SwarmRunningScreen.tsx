import { router, useIsFocused, useLocalSearchParams } from "expo-router";
import { useEffect } from "react";

import { linkTo } from "@/core/linkTo";
import { Screen } from "@/core/views/Screen";

import { endMissingRun, useFleetRun } from "./run/fleetRun";
import { Stage } from "./run/Stage";

/** The screen behind the overlay of a run. When the run has ended, it opens the next screen. */
export function SwarmRunningScreen() {
  const { taskId } = useLocalSearchParams<{ taskId?: string }>();
  const isFocused = useIsFocused();
  const phase = useFleetRun((run) => run.phase);
  useEffect(() => void endMissingRun(), []);
  useEffect(() => {
    if (!isFocused || (phase !== "completed" && phase !== "over")) return;
    useFleetRun.setState({ phase: "none" });
    if (phase === "over") router.dismissTo("/(swarm)/swarmTaskList");
    else router.replace(linkTo("/(swarm)/swarmCompleted", { taskId }));
  }, [isFocused, phase, taskId]);
  return (
    <Screen>
      <Stage />
    </Screen>
  );
}
