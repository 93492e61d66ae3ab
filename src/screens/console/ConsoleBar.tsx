import Joystick from "lucide-react-native/icons/joystick";
import Settings2 from "lucide-react-native/icons/settings-2";
import { View } from "react-native";

import { IconButton } from "@/core/controls/IconButton";
import { designStyles } from "@/core/design/designStyles";
import { JoystickStatusBar } from "@/robot-controls/gamepad/JoystickStatusBar";
import { RobotHomingBar } from "@/robot-controls/posture/RobotHomingBar";
import { EmergencyStopSlider } from "@/robot-controls/stop/EmergencyStopSlider";
import { useRobotStore } from "@/robot-link";
import { CustomStatusBar } from "@/robot-link/status/CustomStatusBar";
import { useTranslation } from "@/texts";

type ConsoleBarProps = {
  isZefra: boolean;
  isTaskRunning: boolean;
  isRemoteOpen: boolean;
  onRemote: () => void;
  onConfigure: () => void;
  onStore?: () => void;
  onStoreRefused: () => void;
  onRequestStartRobot: () => void;
};

export function ConsoleBar(props: ConsoleBarProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const isWalking = useRobotStore(({ robot }) => robot.robotStatus === "Walk");
  return (
    <View style={styles.bar}>
      {props.isZefra && <JoystickStatusBar />}
      <CustomStatusBar />
      <RobotHomingBar disabled={props.isTaskRunning} onOpen={props.onStore} onDisabledPress={props.onStoreRefused} />
      <IconButton
        icon={Joystick}
        label={t("home.remote")}
        isDimmed={props.isTaskRunning || !isWalking}
        onPress={props.onRemote}
      />
      {props.isZefra && (
        <IconButton
          icon={Settings2}
          label={t("config.title")}
          isDimmed={props.isTaskRunning}
          onPress={props.onConfigure}
        />
      )}
      {/* The remote has a stop of its own. */}
      {!props.isRemoteOpen && (
        <EmergencyStopSlider
          style={styles.stop}
          size={{ width: 240, height: 48, fontSize: 16 }}
          onRequestStartRobot={props.onRequestStartRobot}
        />
      )}
    </View>
  );
}

const useStyles = designStyles({
  bar: { position: "absolute", right: 24, top: 24, height: 48, flexDirection: "row", alignItems: "center", gap: 12 },
  stop: { marginLeft: 4 },
});
