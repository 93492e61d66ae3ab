import { LinearGradient } from "expo-linear-gradient";
import type { ComponentProps } from "react";
import { StyleSheet, View } from "react-native";

import { gradients } from "@/core/design/colors";
import { designStyles, bordered } from "@/core/design/designStyles";

export function Panel({ style, children, ...view }: ComponentProps<typeof View>) {
  const styles = useStyles();
  return (
    <View {...view} style={[styles.panel, style]}>
      <LinearGradient style={StyleSheet.absoluteFill} colors={gradients.panel} />
      {children}
    </View>
  );
}

const useStyles = designStyles({
  panel: { ...bordered, borderRadius: 12, overflow: "hidden" },
});
