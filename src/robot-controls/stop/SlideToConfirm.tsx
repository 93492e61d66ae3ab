import { LinearGradient } from "expo-linear-gradient";
import type { ReactNode } from "react";
import { StyleSheet, Text, View, type ViewStyle } from "react-native";
import { Gesture, GestureDetector, type GestureTouchEvent } from "react-native-gesture-handler";
import Animated, { useAnimatedStyle, useSharedValue, withSpring } from "react-native-reanimated";
import { scheduleOnRN } from "react-native-worklets";

import { colors, gradients } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { useDesignScale } from "@/core/design/useDesignScale";

import { haptics } from "../haptics";
import { springBack } from "../springBack";

/** In design pixels; the knob is as wide as the track is high. */
export type SlideSize = { width: number; height: number; fontSize: number };

type SlideToConfirmProps = {
  size: SlideSize;
  label?: string;
  isStop?: boolean;
  /** The mark on the knob. */
  children: ReactNode;
  style?: ViewStyle;
  onConfirm: () => void;
};

type TouchData = GestureTouchEvent["changedTouches"][number];

const STEPS = 8;
/** No finger holds the knob. */
const NONE = -1;

/** Acts only when its knob is dragged to the end and let go there, so that no stray touch can. */
export function SlideToConfirm({ size, label, isStop = false, children, style, onConfirm }: SlideToConfirmProps) {
  const styles = useStyles();
  const { scaledWidth, scaledHeight, scaledFontSize } = useDesignScale();
  const width = scaledWidth(size.width);
  const height = scaledHeight(size.height);
  const knob = Math.min(scaledWidth(size.height), height);
  const end = width - knob;
  const look = isStop ? stopLook : plainLook;

  const finger = useSharedValue(NONE);
  const touchDown = useSharedValue(0);
  const offset = useSharedValue(0);
  const lastStep = useSharedValue(0);

  const confirm = () => {
    haptics.confirm();
    onConfirm();
  };
  /** Whether the finger on the knob is among the touches; the knob is where it is then. */
  function follow(touches: TouchData[]) {
    "worklet";
    const touch = touches.find(({ id }) => id === finger.get());
    if (!touch) return false;
    const travel = Math.min(Math.max(touch.absoluteX - touchDown.get(), 0), end);
    offset.set(travel);
    const step = Math.floor((travel * STEPS) / end);
    if (step === lastStep.get() || step === 0) return true;
    lastStep.set(step);
    scheduleOnRN(haptics.tick);
    return true;
  }
  /** Where it was lifted counts: a browser tells of no move that leaves the knob behind, and the last one may be such. */
  function release({ changedTouches }: GestureTouchEvent) {
    "worklet";
    if (!follow(changedTouches)) return;
    finger.set(NONE);
    if (offset.get() >= end - 1) scheduleOnRN(confirm);
    offset.set(withSpring(0, springBack));
    lastStep.set(0);
  }
  const slide = Gesture.Pan()
    .minDistance(0)
    .onTouchesDown(({ changedTouches: [touch], numberOfTouches }) => {
      if (!touch || (numberOfTouches > 1 && finger.get() !== NONE)) return;
      finger.set(touch.id);
      touchDown.set(touch.absoluteX);
      offset.set(0);
    })
    .onTouchesMove(({ allTouches }) => void follow(allTouches))
    .onTouchesUp(release)
    .onTouchesCancelled(release);

  const trailStyle = useAnimatedStyle(() => ({ width: offset.get() + knob }));
  const labelStyle = useAnimatedStyle(() => ({ opacity: 1 - offset.get() / end }));
  const knobStyle = useAnimatedStyle(() => ({ transform: [{ translateX: offset.get() }] }));

  return (
    <View style={[styles.track, look.track, { width, height }, style]}>
      <Animated.View style={[styles.trail, look.trail, { height }, trailStyle]} />
      <Animated.View style={[styles.label, { left: knob }, labelStyle]}>
        <Text style={[styles.text, { fontSize: scaledFontSize(size.fontSize), color: look.label }]}>{label}</Text>
      </Animated.View>
      <GestureDetector gesture={slide}>
        <Animated.View style={[styles.knob, { width: knob, height: knob }, knobStyle]} role="slider" aria-label={label}>
          <LinearGradient style={StyleSheet.absoluteFill} colors={look.knob} />
          {children}
        </Animated.View>
      </GestureDetector>
    </View>
  );
}

const stopLook = {
  track: { backgroundColor: colors.stopGround, borderColor: colors.stop },
  trail: { backgroundColor: `${colors.stop}80` },
  label: colors.stop,
  knob: gradients.stop,
};

const plainLook = {
  track: { backgroundColor: colors.control, borderColor: colors.muted },
  trail: { backgroundColor: `${colors.text}26` },
  label: colors.text,
  knob: gradients.main,
};

const useStyles = designStyles({
  track: { borderWidth: 1, borderRadius: 12 },
  trail: { position: "absolute", left: -1, top: -1, borderRadius: 12 },
  label: { position: "absolute", top: 0, bottom: 0, right: 0, alignItems: "center", justifyContent: "center" },
  text: { fontSize: 20, fontWeight: "500" },
  knob: {
    position: "absolute",
    left: -1,
    top: -1,
    alignItems: "center",
    justifyContent: "center",
    borderRadius: 12,
    overflow: "hidden",
  },
});
