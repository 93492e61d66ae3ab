import X from "lucide-react-native/icons/x";
import { Image, StyleSheet, Text, View } from "react-native";
import { GestureDetector } from "react-native-gesture-handler";

import desk from "@/assets/robot-controls/desk.webp";
import { useAbilities } from "@/core/abilities";
import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { Pill } from "@/core/views/controls/Pill";
import { useTranslation } from "@/texts";

import { EmergencyStopSlider } from "../stop/EmergencyStopSlider";
import { DirectionLabels } from "./DirectionLabels";
import { DrivingStatus } from "./DrivingStatus";
import { GaitSwitch } from "./GaitSwitch";
import { JoystickPad } from "./JoystickPad";
import { SpeedModePanel } from "./SpeedModePanel";
import { type Gear, speedOf } from "./speedSettings";
import { useDriving } from "./useDriving";
import type { GaitControl } from "./useGait";
import type { SpeedControl } from "./useSpeedSettings";

type VirtualJoystickProps = { speed: SpeedControl; gait: GaitControl; onClose: () => void };

/** The open remote. A transparent surface takes the touches for the pads. The buttons are above it. */
export function VirtualJoystick({ speed, gait, onClose }: VirtualJoystickProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const { hasGaits } = useAbilities();
  const { gesture, pads, gears, setHeight } = useDriving(speed.settings);
  const threeGear = speed.settings.speedMode === "gear";
  const gear = Math.max(gears.left, gears.right) as Gear;

  return (
    <>
      <View style={styles.background}>
        <Image style={styles.desk} source={desk} resizeMode="stretch" />
        {/* The labels are drawn first, so that a knob that is pushed all the way covers its label. */}
        <DirectionLabels />
        <JoystickPad side="left" threeGear={threeGear} gear={gears.left} pad={pads.left} />
        <JoystickPad side="right" threeGear={threeGear} gear={gears.right} pad={pads.right} />
        <DrivingStatus speed={speedOf(gear, speed.settings)} />
        <Text style={styles.tip}>{t("common.components.virtualJoystick.safetyTip")}</Text>
      </View>
      {/* This view and its gesture must not change while a finger drives: see `createPadTouches`. */}
      <GestureDetector gesture={gesture}>
        <View style={StyleSheet.absoluteFill} onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height)} />
      </GestureDetector>
      <SpeedModePanel speed={speed} />
      <Pill
        style={styles.close}
        icon={X}
        label={t("common.components.virtualJoystick.closeRemote")}
        onPress={onClose}
      />
      <EmergencyStopSlider style={styles.stop} />
      {hasGaits && <GaitSwitch {...gait} />}
    </>
  );
}

const useStyles = designStyles({
  background: { ...StyleSheet.absoluteFill, backgroundColor: "#000000CC" },
  desk: { position: "absolute", left: 0, bottom: 0, width: 1280, height: 407 },
  tip: {
    position: "absolute",
    left: 0,
    right: 0,
    bottom: 36,
    fontSize: 16,
    lineHeight: 24,
    fontWeight: "500",
    textAlign: "center",
    color: colors.body,
  },
  close: { position: "absolute", top: 24, right: 24 },
  stop: { position: "absolute", left: 976, bottom: 416 },
});
