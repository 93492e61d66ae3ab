import { router, useIsFocused, useLocalSearchParams } from "expo-router";
import { useEffect } from "react";

import { at, designStyles } from "@/core/design/designStyles";
import { linkTo } from "@/core/linkTo";
import { LitImage } from "@/core/views/LitImage";
import { Screen } from "@/core/views/Screen";

import { endMissingRun, useFleetRun } from "./run/fleetRun";
import { troupe } from "./run/SwarmRunningOverlay";

/** Lies below the run's overlay and leads on from it. */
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
  const styles = useStyles();
  return (
    <Screen>
      <LitImage style={styles.robots} of={troupe} />
    </Screen>
  );
}

const useStyles = designStyles({ robots: at(155, 164, 970, 472) });
