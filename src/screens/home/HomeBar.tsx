import { router } from "expo-router";
import Joystick from "lucide-react-native/icons/joystick";
import Settings2 from "lucide-react-native/icons/settings-2";
import UserRound from "lucide-react-native/icons/user-round";
import { View } from "react-native";

import { IconButton } from "@/core/controls/IconButton";
import { designStyles } from "@/core/design/designStyles";
import { Wordmark } from "@/core/marks/Wordmark";
import { JoystickStatusBar } from "@/robot-controls/gamepad/JoystickStatusBar";
import { RobotHomingBar } from "@/robot-controls/posture/RobotHomingBar";
import { EmergencyStopSlider } from "@/robot-controls/stop/EmergencyStopSlider";
import { useRobotStore } from "@/robot-link";
import { CustomStatusBar } from "@/robot-link/status/CustomStatusBar";
import { useTranslation } from "@/texts";

import type { Line } from "./lines";
import type { useHome } from "./useHome";

type HomeBarProps = { line: Line; home: ReturnType<typeof useHome> };

/** The line's name, and the robot's state with all that acts on it at once. */
export function HomeBar({ line, home }: HomeBarProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const isWalking = useRobotStore(({ robot }) => robot.robotStatus === "Walk");
  return (
    <View style={styles.bar}>
      <Wordmark />
      <View style={styles.space} />
      {line.hasGamepad && <JoystickStatusBar />}
      <CustomStatusBar />
      <RobotHomingBar />
      <IconButton icon={Joystick} label={t("home.remote")} isDimmed={!isWalking} onPress={home.openRemote} />
      {line.hasConfiguration && (
        <IconButton icon={Settings2} label={t("config.title")} onPress={() => router.push("/(config)")} />
      )}
      <IconButton icon={UserRound} label={t("profile.title")} onPress={() => router.push("/(profile)")} />
      {/* The remote has a stop of its own. */}
      {!home.isRemoteOpen && (
        <EmergencyStopSlider
          style={styles.stop}
          size={{ width: 240, height: 48, fontSize: 16 }}
          onRequestStartRobot={home.startRobot}
        />
      )}
    </View>
  );
}

const useStyles = designStyles({
  bar: {
    position: "absolute",
    left: 24,
    right: 24,
    top: 24,
    height: 48,
    flexDirection: "row",
    alignItems: "center",
    gap: 12,
  },
  space: { flex: 1 },
  stop: { marginLeft: 4 },
});
