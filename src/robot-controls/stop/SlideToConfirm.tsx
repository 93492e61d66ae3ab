import { LinearGradient } from "expo-linear-gradient";
import type { ReactNode } from "react";
import { StyleSheet, Text, View, type ViewStyle } from "react-native";
import { GestureDetector } from "react-native-gesture-handler";
import Animated, { useAnimatedStyle } from "react-native-reanimated";

import { colors, gradients } from "@/core/design/colors";
import { centered, designStyles } from "@/core/design/designStyles";
import { useDesignScale } from "@/core/design/useDesignScale";

import { useSlide } from "./useSlide";

/** In design pixels. The knob is as wide as the track is high. */
export type SlideSize = { width: number; height: number; fontSize: number };

type SlideToConfirmProps = {
  size: SlideSize;
  label?: string;
  stopsRobot?: boolean;
  /** The icon on the knob. */
  children: ReactNode;
  style?: ViewStyle;
  onConfirm: () => void;
  onHold?: (isHeld: boolean) => void;
};

/** A slider that acts only if its knob is dragged to the end and released there, so that a stray touch does nothing. */
export function SlideToConfirm({
  size,
  label,
  stopsRobot = false,
  children,
  style,
  ...listeners
}: SlideToConfirmProps) {
  const styles = useStyles();
  const { scaledWidth, scaledHeight, scaledFontSize } = useDesignScale();
  const width = scaledWidth(size.width);
  const height = scaledHeight(size.height);
  const knob = Math.min(scaledWidth(size.height), height);
  const end = width - knob;
  const look = stopsRobot ? stopLook : plainLook;

  const { slide, offset } = useSlide(end, listeners);
  const trailStyle = useAnimatedStyle(() => ({ width: offset.get() + knob }));
  const labelStyle = useAnimatedStyle(() => ({ opacity: 1 - offset.get() / end }));
  const knobStyle = useAnimatedStyle(() => ({ transform: [{ translateX: offset.get() }] }));

  return (
    <View style={[styles.track, look.track, { width, height }, style]}>
      <Animated.View style={[styles.trail, look.trail, { height }, trailStyle]} />
      <Animated.View style={[styles.label, { left: knob }, labelStyle]}>
        <Text style={[stopsRobot ? styles.stopText : styles.text, { fontSize: scaledFontSize(size.fontSize) }]}>
          {label}
        </Text>
      </Animated.View>
      <GestureDetector gesture={slide}>
        <Animated.View
          // On a tall screen, the track is higher than the knob, so the knob is centred.
          style={[styles.knob, { top: (height - knob) / 2 - 1, width: knob, height: knob }, knobStyle]}
          role="slider"
          aria-label={label}
        >
          <LinearGradient style={StyleSheet.absoluteFill} colors={look.knob} />
          {children}
        </Animated.View>
      </GestureDetector>
    </View>
  );
}

const stopLook = {
  track: { backgroundColor: colors.stopBackground, borderColor: colors.stop },
  trail: { backgroundColor: `${colors.stop}80` },
  knob: gradients.stop,
};

const plainLook = {
  track: { backgroundColor: colors.control, borderColor: colors.muted },
  trail: { backgroundColor: `${colors.text}26` },
  knob: gradients.main,
};

const useStyles = designStyles({
  track: { borderWidth: 1, borderRadius: 12 },
  trail: { position: "absolute", left: -1, top: -1, borderRadius: 12 },
  label: { ...centered, position: "absolute", top: 0, bottom: 0, right: 0 },
  text: { fontSize: 20, fontWeight: "500", color: colors.text },
  stopText: { fontSize: 20, fontWeight: "600", color: colors.stop },
  knob: { ...centered, position: "absolute", left: -1, borderRadius: 12, overflow: "hidden" },
});
