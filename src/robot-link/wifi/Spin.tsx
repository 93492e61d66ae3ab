import type { ReactNode } from "react";
import type { StyleProp, ViewStyle } from "react-native";
import Animated from "react-native-reanimated";

import { turning } from "@/core/views/waiting/turning";

type SpinProps = {
  children: ReactNode;
  style?: StyleProp<ViewStyle>;
  /** Milliseconds for one turn. */
  duration?: number;
  spinning?: boolean;
};

/** Turns what it holds, as long as something runs. */
export function Spin({ children, style, duration = 1_200, spinning = true }: SpinProps) {
  return <Animated.View style={[style, spinning && turning(360, duration)]}>{children}</Animated.View>;
}
