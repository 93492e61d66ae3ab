import { LinearGradient } from "expo-linear-gradient";
import type { ComponentProps } from "react";
import { Image, View } from "react-native";

import pointer from "@/assets/core/pointer.webp";
import { designStyles } from "@/core/design/designStyles";

/** A thin line that points from a text to a part of a picture, and ends in a dot. `style` sets its length. */
export function CalloutLine({ style }: { style: ComponentProps<typeof View>["style"] }) {
  const styles = useStyles();
  return (
    <View style={[styles.pointer, style]}>
      <LinearGradient style={styles.tail} colors={["#F5F5F500", "#F5F5F526"]} start={[0, 0]} end={[1, 0]} />
      <Image style={styles.head} source={pointer} resizeMode="stretch" />
    </View>
  );
}

const useStyles = designStyles({
  pointer: { height: 48, flexDirection: "row" },
  tail: { flex: 1, height: 1.5, marginTop: 41.25, marginRight: -2 },
  head: { width: 138, height: 48 },
});
