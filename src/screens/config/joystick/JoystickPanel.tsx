import Info from "lucide-react-native/icons/info";
import { useState } from "react";
import { Image, Text, View } from "react-native";

import device from "@/assets/config/joystick-device.webp";
import pemko from "@/assets/config/walking-pemko.webp";
import zefra from "@/assets/config/walking-zefra.webp";
import { colors } from "@/core/design/colors";
import { designStyles, inRow } from "@/core/design/designStyles";
import { Icon } from "@/core/views/Icon";
import { Touchable } from "@/core/views/Touchable";
import { useGamepad } from "@/robot-controls/gamepad/useGamepad";
import { useTranslation } from "@/texts";

import { Badge } from "../parts/Badge";
import { PanelCard } from "../parts/PanelCard";
import { Portrait } from "../parts/Portrait";
import { GyroCalibrationDialog, StickTriggerCalibrationDialog } from "./instructions";

const calibrations = {
  stickTriggerCalibration: StickTriggerCalibrationDialog,
  gyroCalibration: GyroCalibrationDialog,
};
type Calibration = keyof typeof calibrations;

/** The hardware gamepad: whether it is connected to the robot, and how to calibrate it by hand. */
export function JoystickPanel() {
  const styles = useStyles();
  const { t } = useTranslation();
  const { isConnected } = useGamepad();
  return (
    <>
      <PanelCard style={styles.card}>
        <View style={styles.head}>
          <Image style={styles.device} source={device} resizeMode="contain" />
          <Badge
            isLive={isConnected}
            label={t(`common.components.joystickStatusBar.${isConnected ? "connected" : "disconnected"}`)}
          />
        </View>
        <CalibrationRow of="stickTriggerCalibration" />
        <CalibrationRow of="gyroCalibration" />
      </PanelCard>
      {/* The robot that the gamepad controls, dimmed while no gamepad is connected. */}
      <Portrait style={[styles.walking, !isConnected && styles.idle]} of={{ zefra, pemko }} />
    </>
  );
}

function CalibrationRow({ of }: { of: Calibration }) {
  const styles = useStyles();
  const { t } = useTranslation();
  const [isOpen, setIsOpen] = useState(false);
  const title = t(`config.joystick.${of}`);
  const Dialog = calibrations[of];
  return (
    <>
      <Touchable style={styles.row} onPress={() => setIsOpen(true)}>
        <Text style={styles.title}>{title}</Text>
        <Icon of={Info} size={24} color={colors.body} />
      </Touchable>
      <Dialog isOpen={isOpen} title={title} onClose={() => setIsOpen(false)} />
    </>
  );
}

const useStyles = designStyles({
  card: { paddingTop: 16 },
  head: { ...inRow, justifyContent: "space-between", marginBottom: 16, paddingHorizontal: 24 },
  device: { width: 141, height: 140 },
  row: { ...inRow, height: 99, gap: 16, paddingHorizontal: 24, borderTopWidth: 1, borderColor: colors.control },
  title: { fontSize: 20, lineHeight: 28, fontWeight: "500", color: colors.text },
  walking: { width: 900, height: 270 },
  idle: { opacity: 0.35 },
});
