import Info from "lucide-react-native/icons/info";
import { useState } from "react";
import { Image, Text, View } from "react-native";

import device from "@/assets/config/joystick-device.webp";
import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { Icon } from "@/core/views/Icon";
import { Touchable } from "@/core/views/Touchable";
import { useGamepad } from "@/robot-controls/gamepad/useGamepad";
import { useTranslation } from "@/texts";

import { PanelCard } from "../parts/PanelCard";
import { GyroCalibrationDialog } from "./GyroCalibrationDialog";
import { StickTriggerCalibrationDialog } from "./StickTriggerCalibrationDialog";

/** The hardware gamepad: whether the robot has it, and how it is calibrated by hand. */
export function JoystickPanel() {
  const styles = useStyles();
  const { t } = useTranslation();
  const { isConnected } = useGamepad();
  const [isStickOpen, setIsStickOpen] = useState(false);
  const [isGyroOpen, setIsGyroOpen] = useState(false);
  return (
    <PanelCard style={styles.card}>
      <View style={styles.head}>
        <Image style={styles.device} source={device} resizeMode="contain" />
        <View style={[styles.tag, isConnected && styles.connected]}>
          <Text style={[styles.tagLabel, isConnected && styles.connectedLabel]}>
            {t(`config.joystick.${isConnected ? "connected" : "disconnected"}`)}
          </Text>
        </View>
      </View>
      <View style={styles.line} />
      <Touchable style={styles.row} onPress={() => setIsStickOpen(true)}>
        <Text style={styles.title}>{t("config.joystick.stickTriggerCalibration")}</Text>
        <Icon of={Info} size={24} color={colors.body} />
      </Touchable>
      <View style={styles.line} />
      <Touchable style={styles.row} onPress={() => setIsGyroOpen(true)}>
        <Text style={styles.title}>{t("config.joystick.gyroCalibration")}</Text>
        <Icon of={Info} size={24} color={colors.body} />
      </Touchable>
      <StickTriggerCalibrationDialog isOpen={isStickOpen} onClose={() => setIsStickOpen(false)} />
      <GyroCalibrationDialog isOpen={isGyroOpen} onClose={() => setIsGyroOpen(false)} />
    </PanelCard>
  );
}

const useStyles = designStyles({
  card: { width: 900, paddingVertical: 16 },
  head: {
    flexDirection: "row",
    alignItems: "center",
    justifyContent: "space-between",
    marginBottom: 16,
    paddingHorizontal: 24,
  },
  device: { width: 141, height: 140 },
  tag: {
    height: 22,
    justifyContent: "center",
    paddingHorizontal: 8,
    borderRadius: 6,
    backgroundColor: "#9599A333",
  },
  connected: { backgroundColor: "#1AC49F33" },
  tagLabel: { fontSize: 14, lineHeight: 20, fontWeight: "500", color: colors.muted },
  connectedLabel: { color: colors.go },
  line: { height: 1, backgroundColor: colors.control },
  row: { height: 98, flexDirection: "row", alignItems: "center", gap: 16, paddingHorizontal: 24 },
  title: { fontSize: 20, lineHeight: 28, fontWeight: "500", color: colors.text },
});
