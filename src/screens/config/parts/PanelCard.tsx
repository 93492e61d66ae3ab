import { LinearGradient } from "expo-linear-gradient";
import { StyleSheet, View, type ViewProps } from "react-native";

import { gradients } from "@/core/design/colors";
import { designStyles, bordered } from "@/core/design/designStyles";

import { Portrait, type Portraits } from "./Portrait";

type PanelCardProps = Pick<ViewProps, "style" | "children"> & {
  /** Shown on the left, at the lower edge. */
  picture?: Portraits;
};

export function PanelCard({ picture, style, children }: PanelCardProps) {
  const styles = useStyles();
  return (
    <View style={[styles.card, style]}>
      <LinearGradient style={StyleSheet.absoluteFill} colors={gradients.panel} />
      {picture && <Portrait style={styles.picture} of={picture} />}
      {picture ? <View style={styles.beside}>{children}</View> : children}
    </View>
  );
}

const useStyles = designStyles({
  card: { ...bordered, borderRadius: 12, overflow: "hidden" },
  picture: { position: "absolute", left: 0, bottom: 0, width: 208, height: 152 },
  beside: { minHeight: 152, justifyContent: "center", paddingLeft: 192 },
});
