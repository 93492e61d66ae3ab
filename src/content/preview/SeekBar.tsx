import { useEffect, useState } from "react";
import { View, type ViewStyle } from "react-native";
import { Gesture, GestureDetector } from "react-native-gesture-handler";
import Animated, { useAnimatedStyle, useSharedValue } from "react-native-reanimated";
import { scheduleOnRN } from "react-native-worklets";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { useDesignScale } from "@/core/design/useDesignScale";

type SeekBarProps = {
  /** In seconds. */
  currentTime: number;
  duration: number;
  /** Called when the finger is lifted. */
  onSeek: (time: number) => void;
  /** Called while the finger is on the bar. */
  onSeeking?: (time: number) => void;
  /** The shortest time between two calls of `onSeeking`, in milliseconds. A video cannot seek more often. */
  seekingInterval?: number;
  /** Called instead of `onSeek` if the system cancels the touch. */
  onCancel?: () => void;
  disabled?: boolean;
  /** For screen readers. */
  label?: string;
  /** True for a bar on top of a full-screen video. This bar is thinner. */
  isOnVideo?: boolean;
  style?: ViewStyle;
};

/**
 * After a seek, the knob stays where it was released until the player is within `CAUGHT_UP` seconds of that position,
 * but for `KEPT_MS` milliseconds at most.
 */
const KEPT_MS = 800;
const CAUGHT_UP = 0.3;
const KNOB = 16;
const VIDEO_KNOB = 12;

function clock() {
  "worklet";
  return performance.now();
}

/**
 * Shows the progress of a video, and lets the user seek. The knob follows the finger on the UI thread, and therefore
 * without delay.
 */
export function SeekBar({
  currentTime,
  duration,
  onSeek,
  onSeeking,
  seekingInterval = 50,
  onCancel,
  disabled = false,
  label,
  isOnVideo = false,
  style,
}: SeekBarProps) {
  const styles = useStyles();
  const { scaledWidth } = useDesignScale();
  const [isDragging, setIsDragging] = useState(false);
  const [held, setHeld] = useState<number>();
  const width = useSharedValue(0);
  const shown = useSharedValue(0);
  const isHeld = useSharedValue(false);
  const soughtAt = useSharedValue(0);

  if (held !== undefined && Math.abs(currentTime - held) < CAUGHT_UP) setHeld(undefined);
  useEffect(() => {
    if (held === undefined) return;
    const timer = setTimeout(() => setHeld(undefined), KEPT_MS);
    return () => clearTimeout(timer);
  }, [held]);
  const time = held ?? currentTime;
  useEffect(() => {
    if (!isDragging && !isHeld.get()) shown.set(duration > 0 ? Math.min(Math.max(time / duration, 0), 1) : 0);
  }, [shown, isHeld, isDragging, time, duration]);

  const beginDrag = (at: number) => {
    setIsDragging(true);
    setHeld(undefined);
    onSeeking?.(at);
  };
  const endDrag = (at: number) => {
    setIsDragging(false);
    setHeld(at);
    onSeek(at);
  };
  const cancelDrag = () => {
    setIsDragging(false);
    onCancel?.();
  };
  /** Moves the knob to the finger, and returns the time at this position. */
  function updateDragVisual(x: number) {
    "worklet";
    shown.set(duration > 0 ? Math.min(Math.max(x / width.get(), 0), 1) : 0);
    return shown.get() * duration;
  }
  const drag = Gesture.Pan()
    .enabled(!disabled)
    .minDistance(0)
    .onBegin(({ x }) => {
      isHeld.set(true);
      soughtAt.set(0);
      scheduleOnRN(beginDrag, updateDragVisual(x));
    })
    .onUpdate(({ x }) => {
      const at = updateDragVisual(x);
      const now = clock();
      if (!onSeeking || now - soughtAt.get() < seekingInterval) return;
      soughtAt.set(now);
      scheduleOnRN(onSeeking, at);
    })
    // Not `onEnd`, so that a tap works, too. The position is read again, because a browser does not report the final
    // movement.
    .onTouchesUp(({ changedTouches: [finger], numberOfTouches }) => {
      if (!isHeld.get() || !finger || numberOfTouches > 0) return;
      isHeld.set(false);
      scheduleOnRN(endDrag, updateDragVisual(finger.x));
    })
    .onTouchesCancelled(() => {
      if (!isHeld.get()) return;
      isHeld.set(false);
      scheduleOnRN(cancelDrag);
    });

  const fillStyle = useAnimatedStyle(() => ({ width: `${shown.get() * 100}%` }));
  const knob = scaledWidth(isOnVideo ? VIDEO_KNOB : KNOB);
  /** How far the knob may stick out at both ends. */
  const over = isOnVideo ? knob / 2 : 0;
  const knobStyle = useAnimatedStyle(() => {
    const middle = shown.get() * width.get() - knob / 2;
    return { transform: [{ translateX: Math.max(Math.min(middle, width.get() - knob + over), -over) }] };
  });
  return (
    <GestureDetector gesture={drag}>
      <View
        style={[styles.area, isOnVideo && styles.videoArea, style]}
        role="slider"
        aria-label={label}
        aria-disabled={disabled}
        aria-valuenow={Math.round(time)}
        aria-valuemax={Math.round(duration)}
        onLayout={({ nativeEvent }) => width.set(nativeEvent.layout.width)}
      >
        <View style={[styles.track, isOnVideo && styles.videoTrack]}>
          <Animated.View style={[styles.fill, fillStyle]} />
        </View>
        {!disabled && <Animated.View style={[isOnVideo ? styles.videoKnob : styles.knob, knobStyle]} />}
      </View>
    </GestureDetector>
  );
}

const useStyles = designStyles({
  // The touch area is twice as high as its row, so that the bar is easy to touch.
  area: { height: 48, justifyContent: "center", marginVertical: -12 },
  videoArea: { marginVertical: 0 },
  track: { height: 4, borderRadius: 2, overflow: "hidden", backgroundColor: colors.control },
  videoTrack: { height: 3, backgroundColor: "#FFFFFF59" },
  fill: { height: 4, borderRadius: 2, backgroundColor: colors.text },
  knob: { position: "absolute", left: 0, top: 16, square: KNOB, borderRadius: KNOB / 2, backgroundColor: colors.text },
  videoKnob: {
    position: "absolute",
    left: 0,
    top: 18,
    square: VIDEO_KNOB,
    borderRadius: VIDEO_KNOB / 2,
    backgroundColor: "#FFFFFF",
  },
});
