import { LinearGradient } from "expo-linear-gradient";
import Gauge from "lucide-react-native/icons/gauge";
import Info from "lucide-react-native/icons/info";
import { useState } from "react";
import { StyleSheet, Text, View } from "react-native";
import Svg, { Path } from "react-native-svg";

import { colors, gradients } from "@/core/design/colors";
import { at, designStyles, inRow } from "@/core/design/designStyles";
import { useDesignScale } from "@/core/design/useDesignScale";
import { useConfirm } from "@/core/overlays/useConfirm";
import { Pill } from "@/core/views/controls/Pill";
import { Radio } from "@/core/views/controls/Radio";
import { Icon } from "@/core/views/Icon";
import { Touchable } from "@/core/views/Touchable";
import { LoadingImage } from "@/core/views/waiting/LoadingImage";
import { useHasLongWords, useTranslation } from "@/texts";

import { SpeedHelp } from "./SpeedHelp";
import { FIXED_SPEED_STEPS, fixedStepOf, GEAR_SPEED_LEVELS } from "./speedSettings";
import { SpeedSlider } from "./SpeedSlider";
import type { SpeedControl } from "./useSpeedSettings";

/** The speed settings of the joystick, opened by a button at the top of the screen. */
export function SpeedModePanel({ speed }: { speed: SpeedControl }) {
  const styles = useStyles();
  const { scaledWidth } = useDesignScale();
  const { t } = useTranslation();
  const [isExpanded, setIsExpanded] = useState(false);
  const hasLongWords = useHasLongWords();
  const { confirm, confirmDialog } = useConfirm();
  const help = {
    title: t("common.components.virtualJoystick.helpTitle"),
    width: 470,
    height: hasLongWords ? 500 : 420,
    showCancel: false,
    confirmText: t("common.close"),
    children: <SpeedHelp />,
  };
  const { speedMode, gearLevel, fixedSpeed } = speed.settings;

  return (
    <>
      <View style={styles.bar} pointerEvents="box-none">
        <Pill style={styles.button} aria-expanded={isExpanded} onPress={() => setIsExpanded(!isExpanded)}>
          {speed.loading ? <LoadingImage duration={1000} /> : <Icon of={Gauge} size={30} />}
          <Text style={styles.buttonText}>{t("common.components.virtualJoystick.speedMode")}</Text>
          <Svg width={scaledWidth(12)} height={scaledWidth(8)} viewBox="0 0 12 8">
            <Path
              d={isExpanded ? "M6 1.5L1.5 6.5H10.5Z" : "M6 6.5L1.5 1.5H10.5Z"}
              fill={colors.text}
              stroke={colors.text}
              strokeLinejoin="round"
            />
          </Svg>
        </Pill>
        <Touchable hitSlop={12} aria-label={help.title} onPress={() => confirm(help)}>
          <Icon of={Info} size={24} color={colors.muted} />
        </Touchable>
      </View>
      {isExpanded && (
        <View style={styles.panel}>
          <LinearGradient style={[StyleSheet.absoluteFill, styles.background]} colors={gradients.panel} />
          <View style={styles.gearMode}>
            <Radio
              isChosen={speedMode === "gear"}
              onChoose={() => speed.change({ speedMode: "gear" })}
              label={t("common.components.virtualJoystick.gearMode")}
            />
          </View>
          <View style={styles.divider} />
          <View style={styles.fixedMode}>
            <Radio
              isChosen={speedMode === "fixed"}
              onChoose={() => speed.change({ speedMode: "fixed" })}
              label={t("common.components.virtualJoystick.fixedMode")}
              unit={t("common.components.virtualJoystick.speedUnit")}
            />
          </View>
          {speedMode === "fixed" ? (
            <SpeedSlider
              key="fixed"
              labels={FIXED_SPEED_STEPS.map((step) => step.toFixed(1))}
              firstCenter={50}
              gap={149}
              activeIndex={fixedStepOf(fixedSpeed)}
              busy={speed.saving}
              onChange={(index) => speed.change({ fixedSpeed: FIXED_SPEED_STEPS[index] })}
            />
          ) : (
            <SpeedSlider
              key="gear"
              labels={GEAR_SPEED_LEVELS.map((level) => t(`common.components.virtualJoystick.speedLevel.${level}`))}
              firstCenter={168}
              gap={180}
              activeIndex={GEAR_SPEED_LEVELS.indexOf(gearLevel)}
              busy={speed.saving}
              onChange={(index) => speed.change({ gearLevel: GEAR_SPEED_LEVELS[index] })}
            />
          )}
        </View>
      )}
      {confirmDialog}
    </>
  );
}

const useStyles = designStyles({
  bar: { ...inRow, position: "absolute", top: 24, left: 0, right: 0, justifyContent: "center", gap: 12 },
  button: { paddingLeft: 14, paddingRight: 20 },
  buttonText: { fontSize: 16, lineHeight: 24, fontWeight: "500", color: colors.text },
  panel: at(292, 80, 696, 140),
  background: { borderWidth: 1, borderRadius: 24, borderColor: colors.control },
  gearMode: { position: "absolute", left: 160, top: 16 },
  divider: { ...at(348, 16, 1, 28), backgroundColor: colors.line },
  fixedMode: { position: "absolute", left: 428, top: 16 },
});
