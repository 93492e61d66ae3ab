import type { ImageStyle } from "react-native";
import { type CSSAnimationProperties, useReducedMotion } from "react-native-reanimated";

/**
 * The style of an Animated view that turns evenly without end; negative is counter-clockwise. The display
 * runs it, so that it goes on while the app is busy. It rests for users who want little motion.
 */
export function useTurning(degrees: 360 | -360, duration: number): CSSAnimationProperties<ImageStyle> | undefined {
  if (useReducedMotion()) return undefined;
  return {
    animationName: {
      from: { transform: [{ rotate: "0deg" }] },
      to: { transform: [{ rotate: `${degrees}deg` }] },
    },
    animationDuration: duration,
    animationIterationCount: "infinite",
    animationTimingFunction: "linear",
  };
}
