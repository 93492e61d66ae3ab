import { Image, StyleSheet, Text, View } from "react-native";
import Animated, { useReducedMotion } from "react-native-reanimated";

import backdrop from "@/assets/core/ring-backdrop-light.webp";
import innerRing from "@/assets/core/ring-inner.webp";
import outerRing from "@/assets/core/ring-outer.webp";
import { colors } from "@/core/design/colors";
import { centered, designStyles } from "@/core/design/designStyles";
import { QuietButton } from "@/core/views/controls/QuietButton";
import { useTranslation } from "@/texts";

import { ProgressBar, type ProgressBarProps } from "./ProgressBar";
import { spinStyle } from "./spinStyle";

type CalibrationModalProps = {
  visible: boolean;
  text?: string;
  showCancelButton?: boolean;
  onCancel?: () => void;
  showProgressBar?: boolean;
  progressBarProps?: ProgressBarProps;
};

/** Fills its parent during a long operation of the robot: two rings that turn in opposite directions, and a text. */
export function CalibrationModal({
  visible,
  text,
  showCancelButton = true,
  onCancel,
  showProgressBar = false,
  progressBarProps = { progress: 0, bgColor: colors.control },
}: CalibrationModalProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const isStill = useReducedMotion();
  if (!visible) return null;
  const isRaised = showProgressBar || showCancelButton;
  return (
    <View style={styles.layer}>
      <Image style={[styles.backdrop, isRaised && styles.raised]} source={backdrop} />
      <View style={styles.rings}>
        <Animated.Image style={[styles.innerRing, !isStill && spinStyle(-360, 3000)]} source={innerRing} />
        <Animated.Image style={[styles.outerRing, !isStill && spinStyle(360, 3000)]} source={outerRing} />
        <Text style={styles.text} role="status">
          {text ?? t("common.components.calibrationModal.calibrating")}
        </Text>
      </View>
      {showProgressBar && (
        <View style={styles.progress}>
          <ProgressBar {...progressBarProps} />
        </View>
      )}
      {showCancelButton && <QuietButton style={styles.cancel} label={t("common.cancel")} onPress={onCancel} />}
    </View>
  );
}

const useStyles = designStyles({
  layer: {
    ...centered,
    ...StyleSheet.absoluteFill,
    zIndex: 9999,
    overflow: "hidden",
    backgroundColor: colors.background,
  },
  // The backdrop is as large as the window, even if this view is smaller.
  backdrop: {
    position: "absolute",
    left: "50%",
    top: "50%",
    width: 1280,
    height: 800,
    marginLeft: -640,
    marginTop: -400,
  },
  // A progress bar or a button moves the rings up. The backdrop gets higher, so that its centre stays behind them.
  raised: { height: 1032, marginTop: -632 },
  rings: { ...centered, top: -50, square: 400 },
  innerRing: { position: "absolute", square: 332 },
  outerRing: { position: "absolute", square: 400 },
  text: { maxWidth: 200, fontSize: 32, lineHeight: 40, fontWeight: "600", textAlign: "center", color: colors.text },
  progress: { width: 640, height: 60, marginTop: 60, justifyContent: "center" },
  cancel: { minWidth: 200, marginTop: 60, paddingHorizontal: 40 },
});
