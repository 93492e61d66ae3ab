import { router } from "expo-router";
import Archive from "lucide-react-native/icons/archive";
import Joystick from "lucide-react-native/icons/joystick";
import Settings2 from "lucide-react-native/icons/settings-2";
import type { ReactNode } from "react";
import { View } from "react-native";

import type { useAbilities } from "@/core/abilities";
import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { IconButton } from "@/core/views/controls/IconButton";
import { Pill } from "@/core/views/controls/Pill";
import { useRobotStore } from "@/robot-link";
import { CustomStatusBar } from "@/robot-link/status/CustomStatusBar";
import { useTranslation } from "@/texts";

import { JoystickStatusBar } from "./gamepad/JoystickStatusBar";
import type { useRemote } from "./joystick/useRemote";
import { useInitialization } from "./posture/useInitialization";
import { EmergencyStopSlider } from "./stop/EmergencyStopSlider";
import { cornerStop } from "./stop/StopKnob";

type RobotBarProps = {
  abilities: ReturnType<typeof useAbilities>;
  remote: ReturnType<typeof useRemote>;
  /** What would disturb a running task looks dimmed; a press tells why. The stop always works. */
  isTaskRunning?: boolean;
  /** Stands before all that a button does, but for the stop. */
  guard?: (act: () => void) => () => void;
  /** More buttons, before the stop. */
  children?: ReactNode;
};

/** At the top right of a screen: the robot's state, and all that acts on it at once. */
export function RobotBar({ abilities, remote, isTaskRunning = false, guard = (act) => act, children }: RobotBarProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const isWalking = useRobotStore(({ robot }) => robot.robotStatus === "Walk");
  const storing = useInitialization("turnOff");
  return (
    <View style={styles.bar}>
      {abilities.hasGamepad && <JoystickStatusBar />}
      <CustomStatusBar />
      <Pill
        icon={Archive}
        label={t("common.components.robotHomingBar.store")}
        color={isTaskRunning ? colors.faint : colors.muted}
        hitSlop={10}
        onPress={guard(() => storing.openModal())}
      />
      {storing.Modal}
      <IconButton
        icon={Joystick}
        label={t("common.remote")}
        isDimmed={isTaskRunning || !isWalking}
        onPress={guard(remote.open)}
      />
      {abilities.hasConfiguration && (
        <IconButton
          icon={Settings2}
          label={t("config.title")}
          isDimmed={isTaskRunning}
          onPress={guard(() => router.push("/(config)"))}
        />
      )}
      {children}
      {/* The remote has a stop of its own. */}
      {!remote.isOpen && <EmergencyStopSlider style={styles.stop} size={cornerStop} />}
    </View>
  );
}

const useStyles = designStyles({
  bar: { position: "absolute", right: 24, top: 24, height: 48, flexDirection: "row", alignItems: "center", gap: 12 },
  stop: { marginLeft: 4 },
});
