import Animated, { useReducedMotion } from "react-native-reanimated";
import Svg, { Defs, Ellipse, RadialGradient, Stop } from "react-native-svg";

import { colors } from "@/core/design/colors";
import { at, designStyles } from "@/core/design/designStyles";

/** The light fades like a bell curve. With only two gradient stops, the edge of the light would be visible. */
const stops = [0, 0.15, 0.3, 0.45, 0.6, 0.8, 1].map((at) => ({
  at,
  opacity: 0.5 * Math.exp(-4.2 * at * at) * (1 - at ** 4),
}));
const breath = {
  animationName: { from: { opacity: 0.6 }, to: { opacity: 1 } },
  animationDuration: 800,
  animationIterationCount: "infinite",
  animationDirection: "alternate",
} as const;

/** The pulsing light behind the card of the current action. */
export function Halo() {
  const styles = useStyles();
  const isStill = useReducedMotion();
  return (
    <Animated.View style={[styles.light, !isStill && breath]} pointerEvents="none">
      <Svg width="100%" height="100%" viewBox="0 0 560 218" preserveAspectRatio="none">
        <Defs>
          <RadialGradient id="halo">
            {stops.map(({ at: offset, opacity }) => (
              <Stop key={offset} offset={offset} stopColor={colors.go} stopOpacity={opacity} />
            ))}
          </RadialGradient>
        </Defs>
        <Ellipse cx={280} cy={109} rx={280} ry={109} fill="url(#halo)" />
      </Svg>
    </Animated.View>
  );
}

const useStyles = designStyles({ light: at(-90, -60, 560, 218) });
