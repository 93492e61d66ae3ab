import { type StyleProp, View, type ViewStyle } from "react-native";
import Animated, { type CSSAnimationKeyframes, useReducedMotion } from "react-native-reanimated";

import { colors } from "@/core/design/colors";
import { designStyles, inRow } from "@/core/design/designStyles";

const rise: CSSAnimationKeyframes = {
  "0%": { opacity: 0.35, transform: [{ translateY: 0 }] },
  "25%": { opacity: 1, transform: [{ translateY: -12 }] },
  "50%, 100%": { opacity: 0.35, transform: [{ translateY: 0 }] },
};

const glow: CSSAnimationKeyframes = { "0%, 50%, 100%": { opacity: 0.35 }, "25%": { opacity: 1 } };

/** Three dots that jump one after the other. With reduced motion, they only pulse. */
export function BusyDots({ style }: { style?: StyleProp<ViewStyle> }) {
  const styles = useStyles();
  const movement = useReducedMotion() ? glow : rise;
  return (
    <View style={[styles.place, style]}>
      {[0, 150, 300].map((delay) => (
        <Animated.View
          key={delay}
          style={[
            styles.dot,
            {
              animationName: movement,
              animationDuration: 900,
              animationDelay: delay,
              animationIterationCount: "infinite",
              animationTimingFunction: "ease-in-out",
            },
          ]}
        />
      ))}
    </View>
  );
}

const useStyles = designStyles({
  place: { ...inRow, square: 80, justifyContent: "center", gap: 10 },
  dot: { square: 14, borderRadius: 7, backgroundColor: colors.text },
});
