import { View } from "react-native";

import { useEnvStore } from "@/core/buildSwitches";
import { designStyles } from "@/core/design/designStyles";
import { Pill } from "@/core/views/controls/Pill";
import { useRobotStore, useWebSocket } from "@/robot-link";
import { useTranslation } from "@/texts";

/** Switches between the simulator and the real robot, in builds that have both. */
export function EnvironmentSwitch() {
  const styles = useStyles();
  const { t } = useTranslation();
  const { isSim, builtWithSim, switchToReal, switchToSim } = useEnvStore();
  const { disconnect } = useWebSocket();
  const change = () => {
    if (!disconnect()) return;
    if (isSim) switchToReal();
    else switchToSim();
    useRobotStore.getState().refreshWsUrl();
  };
  if (!builtWithSim) return null;
  return (
    <Pill label={t(isSim ? "device.home.simEnv" : "device.home.realEnv")} hitSlop={12} onPress={change}>
      <View style={[styles.dot, isSim && styles.simulated]} />
    </Pill>
  );
}

const useStyles = designStyles({
  dot: { square: 10, borderRadius: 5, backgroundColor: "#10B981" },
  simulated: { backgroundColor: "#F59E0B" },
});
