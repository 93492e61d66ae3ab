import { LinearGradient } from "expo-linear-gradient";
import { StyleSheet, View, type ViewProps } from "react-native";

import { colors, gradients } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";

/** What the settings of a panel stand on. */
export function PanelCard({ style, children }: Pick<ViewProps, "style" | "children">) {
  const styles = useStyles();
  return (
    <View style={[styles.card, style]}>
      <LinearGradient style={StyleSheet.absoluteFill} colors={gradients.panel} />
      {children}
    </View>
  );
}

const useStyles = designStyles({
  card: { borderWidth: 1, borderRadius: 12, borderColor: colors.edge, overflow: "hidden" },
});
