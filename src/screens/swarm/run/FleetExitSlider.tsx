import { useEffect } from "react";
import type { ViewStyle } from "react-native";

import { InterruptExitSlider } from "@/robot-controls/stop/InterruptExitSlider";
import { useTranslation } from "@/texts";

import { interruptSwarmAction, useFleetRun } from "./fleetRun";

const setIsHeld = (isHeld: boolean) => useFleetRun.setState({ isHeld });

/** Interrupts all robots of the fleet. */
export function FleetExitSlider({ style }: { style?: ViewStyle }) {
  const { t } = useTranslation();
  useEffect(() => () => setIsHeld(false), []);
  return (
    <InterruptExitSlider
      style={style}
      label={t("swarm.running.interruptExitLabel")}
      loadingLabel={t("swarm.running.interrupting")}
      successToast={t("swarm.running.interruptSuccess")}
      errorToast={t("swarm.running.interruptFailed")}
      onExit={interruptSwarmAction}
      onHold={setIsHeld}
    />
  );
}
