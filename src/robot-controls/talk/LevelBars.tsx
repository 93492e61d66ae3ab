import { View } from "react-native";
import Animated from "react-native-reanimated";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { useDesignScale } from "@/core/design/useDesignScale";

import { useTalk } from "./talk";

/** A new level comes ten times a second. */
const glide = { transitionProperty: "height", transitionDuration: 100 } as const;

/** How loud the user speaks. */
export function LevelBars() {
  const styles = useStyles();
  const { scaledHeight } = useDesignScale();
  const bars = useTalk((state) => state.bars);
  return (
    <View style={styles.bars}>
      {bars.map((height, i) => (
        <Animated.View key={i} style={[styles.bar, glide, { height: scaledHeight(height) }]} />
      ))}
    </View>
  );
}

const useStyles = designStyles({
  // As high as the button beside it.
  bars: { height: 100, flexDirection: "row", alignItems: "center", gap: 3, marginRight: 24 },
  bar: { width: 3, borderRadius: 1.5, backgroundColor: colors.go },
});
