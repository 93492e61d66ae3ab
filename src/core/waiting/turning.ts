import type { ImageStyle } from "react-native";
import type { CSSAnimationProperties } from "react-native-reanimated";

/** Even turns without end, run by the display so that they go on while the app is busy. Negative: counter-clockwise. */
export const turning = (degrees: 360 | -360, duration: number): CSSAnimationProperties<ImageStyle> => ({
  animationName: {
    from: { transform: [{ rotate: "0deg" }] },
    to: { transform: [{ rotate: `${degrees}deg` }] },
  },
  animationDuration: duration,
  animationIterationCount: "infinite",
  animationTimingFunction: "linear",
});
