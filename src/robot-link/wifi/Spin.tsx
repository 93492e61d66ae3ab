import type { ReactNode } from "react";
import type { StyleProp, ViewStyle } from "react-native";
import Animated from "react-native-reanimated";

import { useTurning } from "@/core/views/waiting/useTurning";

type SpinProps = {
  children: ReactNode;
  style?: StyleProp<ViewStyle>;
  /** Milliseconds for one turn. */
  duration?: number;
  spinning?: boolean;
};

/** Turns what it holds, as long as something runs. */
export function Spin({ children, style, duration = 1_200, spinning = true }: SpinProps) {
  const turning = useTurning(360, duration);
  return <Animated.View style={[style, spinning && turning]}>{children}</Animated.View>;
}
