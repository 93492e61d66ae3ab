import { router } from "expo-router";
import Joystick from "lucide-react-native/icons/joystick";
import Settings2 from "lucide-react-native/icons/settings-2";
import type { ReactNode } from "react";
import { View } from "react-native";

import type { useAbilities } from "@/core/abilities";
import { designStyles, inRow } from "@/core/design/designStyles";
import { IconButton } from "@/core/views/controls/IconButton";
import { useRobotStore } from "@/robot-link";
import { CustomStatusBar } from "@/robot-link/status/CustomStatusBar";
import { useTranslation } from "@/texts";

import { JoystickStatusBar } from "./gamepad/JoystickStatusBar";
import type { useRemote } from "./joystick/useRemote";
import { type Guard, RobotHomingBar } from "./posture/RobotHomingBar";
import { EmergencyStopSlider } from "./stop/EmergencyStopSlider";
import { cornerSize } from "./stop/BareStopSlider";

type RobotBarProps = {
  abilities: ReturnType<typeof useAbilities>;
  remote: ReturnType<typeof useRemote>;
  /** Dims the buttons that would disturb a running task. A press then explains why. The stop slider always works. */
  isTaskRunning?: boolean;
  /** Wraps the action of every button, but not that of the stop slider. */
  guard?: Guard;
  /** More buttons, shown before the stop slider. */
  children?: ReactNode;
};

/** The top right corner of a screen: the robot's state, and the buttons that act on the robot at once. */
export function RobotBar({ abilities, remote, isTaskRunning = false, guard = (act) => act, children }: RobotBarProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const isWalking = useRobotStore(({ robot }) => robot.robotStatus === "Walk");
  return (
    <View style={styles.bar}>
      {abilities.hasGamepad && <JoystickStatusBar />}
      <CustomStatusBar />
      <RobotHomingBar isDimmed={isTaskRunning} guard={guard} />
      <IconButton
        icon={Joystick}
        label={t("common.remote")}
        isDimmed={isTaskRunning || !isWalking}
        onPress={guard(remote.open)}
      />
      {abilities.hasConfiguration && (
        <IconButton
          icon={Settings2}
          label={t("common.rooms.config")}
          isDimmed={isTaskRunning}
          onPress={guard(() => router.push("/(config)"))}
        />
      )}
      {children}
      {/* The open remote has its own stop slider. */}
      {!remote.isOpen && <EmergencyStopSlider style={styles.stop} size={cornerSize} />}
    </View>
  );
}

const useStyles = designStyles({
  bar: { ...inRow, position: "absolute", right: 24, top: 24, height: 48, gap: 12 },
  stop: { marginLeft: 4 },
});
