import { router, useIsFocused, useLocalSearchParams } from "expo-router";
import { useEffect } from "react";

import { linkTo } from "@/core/linkTo";
import { Screen } from "@/core/views/Screen";

import { FleetRunPicture } from "./run/FleetRunPicture";
import { useFleetRun } from "./run/useFleetRun";

/** The screen behind the overlay of a run. When the run has ended, or if there is none, it opens the next screen. */
export function SwarmRunningScreen() {
  const { taskId } = useLocalSearchParams<{ taskId?: string }>();
  const isFocused = useIsFocused();
  const phase = useFleetRun((run) => run.phase);
  useEffect(() => {
    if (!isFocused) return;
    if (phase === "none") router.dismissTo("/(swarm)/swarmTaskList");
    if (phase === "completed") router.replace(linkTo("/(swarm)/swarmCompleted", { taskId }));
  }, [isFocused, phase, taskId]);
  return (
    <Screen>
      <FleetRunPicture />
    </Screen>
  );
}
