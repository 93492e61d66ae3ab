import { View } from "react-native";
import Animated from "react-native-reanimated";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { useDesignScale } from "@/core/design/useDesignScale";

import { useTalk } from "./talk";

/** The level changes ten times a second. */
const glide = { transitionProperty: "height", transitionDuration: 100 } as const;

/** Shows how loud the user speaks. */
export function LevelBars() {
  const styles = useStyles();
  const { scaledWidth, scaledHeight } = useDesignScale();
  const bars = useTalk((state) => state.bars);
  return (
    <View style={[styles.bars, { height: scaledWidth(100) }]}>
      {bars.map((height, i) => (
        <Animated.View key={i} style={[styles.bar, glide, { height: scaledHeight(height) }]} />
      ))}
    </View>
  );
}

const useStyles = designStyles({
  // The bars are at the lower edge of the button, since what is above them must stay visible and pressable.
  bars: { flexDirection: "row", alignItems: "flex-end", gap: 3, marginRight: 24 },
  bar: { width: 3, borderRadius: 1.5, backgroundColor: colors.go },
});
