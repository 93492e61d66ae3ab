import type { ImageStyle } from "react-native";
import type { CSSAnimationProperties } from "react-native-reanimated";

/**
 * The style of an `Animated` view that spins at a constant speed. Negative degrees turn it counter-clockwise. The
 * animation runs on the UI thread, so it continues while the app is busy. Small spinners also spin with reduced motion:
 * one that stands still would look as if the app had frozen.
 */
export const spinStyle = (degrees: 360 | -360, msPerTurn: number): CSSAnimationProperties<ImageStyle> => ({
  animationName: {
    from: { transform: [{ rotate: "0deg" }] },
    to: { transform: [{ rotate: `${degrees}deg` }] },
  },
  animationDuration: msPerTurn,
  animationIterationCount: "infinite",
  animationTimingFunction: "linear",
});
