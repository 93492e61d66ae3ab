import { LinearGradient } from "expo-linear-gradient";
import { StyleSheet, View } from "react-native";

import { colors } from "@/core/design/colors";
import { centered, designStyles } from "@/core/design/designStyles";
import { type Drawing, Icon } from "@/core/views/Icon";

/** The icon of an action or a trigger. Without a `color`, the tile is grey: the entry is not available yet. */
export function Tile({ icon, color }: { icon: Drawing; color?: string }) {
  const styles = useStyles();
  return (
    <View style={[styles.tile, { backgroundColor: color ?? colors.control }]}>
      {/* Darkens the tile: a white icon on plain green has too little contrast. */}
      {color && <LinearGradient style={StyleSheet.absoluteFill} colors={["#00000000", "#00000052"]} />}
      <Icon of={icon} size={40} color={color ? "#FFFFFF" : colors.muted} />
    </View>
  );
}

const useStyles = designStyles({
  tile: { ...centered, square: 66, borderRadius: 12, overflow: "hidden" },
});
