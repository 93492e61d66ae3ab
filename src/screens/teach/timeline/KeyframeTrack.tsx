import { LinearGradient } from "expo-linear-gradient";
import { useEffect } from "react";
import { StyleSheet, Text, View } from "react-native";
import { GestureDetector } from "react-native-gesture-handler";
import Animated, { type SharedValue, useAnimatedStyle, useSharedValue } from "react-native-reanimated";

import { formatClock } from "@/content/works/durations";
import { colors } from "@/core/design/colors";
import { at, designStyles, bordered } from "@/core/design/designStyles";
import { useDesignScale } from "@/core/design/useDesignScale";
import { usePanAlong } from "@/core/gestures/usePanAlong";
import { useTranslation } from "@/texts";

import { LATEST_KEYFRAME } from "./keyframes";
import { KeyframeMark } from "./KeyframeMark";

/** The width of a second, in design pixels. */
const SECOND = 66;

type KeyframeTrackProps = {
  /** The time in the middle of the screen, in seconds. */
  time: SharedValue<number>;
  keyframes: number[];
  /** The end of a finished recording, in seconds. */
  end?: number;
  disabled: boolean;
};

/** The recording with its ruler. The user drags it, and it stops at whole seconds. */
export function KeyframeTrack({ time, keyframes, end, disabled }: KeyframeTrackProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const { scaledWidth } = useDesignScale();
  const length = Math.max(LATEST_KEYFRAME, end ?? 0);
  const width = scaledWidth(SECOND * length);
  const x = (second: number) => (second / length) * width;

  const secondWidth = useSharedValue(x(1));
  useEffect(() => secondWidth.set(width / length), [secondWidth, width, length]);
  const pan = usePanAlong({ time, secondWidth, end: length, snaps: true, disabled });
  const place = useAnimatedStyle(() => ({ transform: [{ translateX: -time.get() * secondWidth.get() }] }));

  const marks = end === undefined ? keyframes : [...keyframes, end];
  const last = marks.at(-1)!;
  // Only even seconds have a number. The ruler ends with an even second, so that there is a number at its end.
  const seconds = Array.from({ length: length - (length % 2) + 1 }, (_, i) => i);
  return (
    <GestureDetector gesture={pan}>
      <View style={styles.viewport}>
        <Animated.View style={[styles.track, place]}>
          {seconds.map((second) => (
            <View key={second} style={[styles.second, { left: x(second) }]}>
              <Text style={styles.number}>{second % 2 ? "·" : formatClock(second)}</Text>
              <View style={[styles.guide, second % 2 === 1 && styles.shortGuide]} />
            </View>
          ))}
          <View style={[styles.bar, { width }]}>
            <LinearGradient style={StyleSheet.absoluteFill} colors={[colors.field, "#1B1E26"]} />
          </View>
          <LinearGradient style={[styles.recorded, { width: x(last) }]} colors={[colors.pressed, colors.control]} />
          {marks.map((second) => (
            <KeyframeMark
              key={second}
              left={x(second)}
              isFirst={second === 0}
              isLast={second === last}
              isEnd={second === end}
            />
          ))}
          {marks
            .filter((second) => second === 0 || second === end)
            .map((second) => (
              <Text key={second} style={[styles.stance, { left: x(second) }]}>
                {t("manualTeach.hints.naturalStance")}
              </Text>
            ))}
        </Animated.View>
      </View>
    </GestureDetector>
  );
}

const useStyles = designStyles({
  viewport: { ...at(0, 357, 1280, 312), overflow: "hidden" },
  track: { position: "absolute", left: "50%", top: 0, bottom: 0 },
  second: { position: "absolute", top: 0, width: 44, marginLeft: -22, alignItems: "center" },
  number: {
    fontSize: 14,
    lineHeight: 22,
    fontVariant: ["tabular-nums"],
    color: colors.muted,
    userSelect: "none",
  },
  guide: { position: "absolute", top: 29, width: 1, height: 60, backgroundColor: "#F5F5F512" },
  shortGuide: { top: 73, height: 16 },
  bar: {
    ...bordered,
    position: "absolute",
    left: 0,
    top: 89,
    height: 64,
    borderTopLeftRadius: 4,
    borderBottomLeftRadius: 4,
    overflow: "hidden",
  },
  recorded: { position: "absolute", left: 0, top: 89, height: 64 },
  stance: {
    position: "absolute",
    top: 165,
    width: 56,
    marginLeft: -28,
    fontSize: 14,
    lineHeight: 18,
    textAlign: "center",
    color: colors.muted,
    userSelect: "none",
  },
});
