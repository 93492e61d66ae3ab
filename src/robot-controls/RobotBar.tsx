import Joystick from "lucide-react-native/icons/joystick";
import Settings2 from "lucide-react-native/icons/settings-2";
import type { ReactNode } from "react";
import { View } from "react-native";

import { designStyles } from "@/core/design/designStyles";
import { IconButton } from "@/core/views/controls/IconButton";
import { useRobotStore } from "@/robot-link";
import { CustomStatusBar } from "@/robot-link/status/CustomStatusBar";
import { useTranslation } from "@/texts";

import { JoystickStatusBar } from "./gamepad/JoystickStatusBar";
import { RobotHomingBar } from "./posture/RobotHomingBar";
import { EmergencyStopSlider } from "./stop/EmergencyStopSlider";
import { cornerStop } from "./stop/StopKnob";

type RobotBarProps = {
  hasGamepad: boolean;
  isRemoteOpen: boolean;
  onRemote: () => void;
  /** Only a robot that can be configured has a button for it. */
  onConfigure?: () => void;
  /** What would disturb a running task looks dimmed; a press tells why. The stop always works. */
  isTaskRunning?: boolean;
  onStore?: () => void;
  onStoreRefused?: () => void;
  /** More buttons, before the stop. */
  children?: ReactNode;
};

/** At the top right of a screen: the robot's state, and all that acts on it at once. */
export function RobotBar({ isTaskRunning = false, ...props }: RobotBarProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const isWalking = useRobotStore(({ robot }) => robot.robotStatus === "Walk");
  return (
    <View style={styles.bar}>
      {props.hasGamepad && <JoystickStatusBar />}
      <CustomStatusBar />
      <RobotHomingBar disabled={isTaskRunning} onOpen={props.onStore} onDisabledPress={props.onStoreRefused} />
      <IconButton
        icon={Joystick}
        label={t("common.remote")}
        isDimmed={isTaskRunning || !isWalking}
        onPress={props.onRemote}
      />
      {props.onConfigure && (
        <IconButton icon={Settings2} label={t("config.title")} isDimmed={isTaskRunning} onPress={props.onConfigure} />
      )}
      {props.children}
      {/* The remote has a stop of its own. */}
      {!props.isRemoteOpen && <EmergencyStopSlider style={styles.stop} size={cornerStop} />}
    </View>
  );
}

const useStyles = designStyles({
  bar: { position: "absolute", right: 24, top: 24, height: 48, flexDirection: "row", alignItems: "center", gap: 12 },
  stop: { marginLeft: 4 },
});
