import type { ReactNode } from "react";
import { View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";

/** Adds a green dot to the corner of an icon while its device is connected. */
export function LiveDot({ isLive, children }: { isLive: boolean; children: ReactNode }) {
  const styles = useStyles();
  return (
    <View>
      {children}
      {isLive && <View style={styles.dot} />}
    </View>
  );
}

const useStyles = designStyles({
  dot: { position: "absolute", right: -2, top: 0, square: 8, borderRadius: 4, backgroundColor: colors.go },
});
