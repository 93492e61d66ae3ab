import type { ImageStyle } from "react-native";
import type { CSSAnimationProperties } from "react-native-reanimated";

/**
 * The style of an Animated view that turns evenly without end; negative is counter-clockwise. The display runs it, so
 * that it goes on while the app is busy. Small marks turn also for users who want little motion: one that stands still
 * says that the app hangs.
 */
export const turning = (degrees: 360 | -360, duration: number): CSSAnimationProperties<ImageStyle> => ({
  animationName: {
    from: { transform: [{ rotate: "0deg" }] },
    to: { transform: [{ rotate: `${degrees}deg` }] },
  },
  animationDuration: duration,
  animationIterationCount: "infinite",
  animationTimingFunction: "linear",
});
