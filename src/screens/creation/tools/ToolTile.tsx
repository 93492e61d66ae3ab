import { LinearGradient } from "expo-linear-gradient";
import { StyleSheet, Text } from "react-native";

import { colors, gradients } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { type Drawing, Icon } from "@/core/views/Icon";
import { Touchable } from "@/core/views/Touchable";

type ToolTileProps = { icon: Drawing; label: string; isMuted?: boolean; onPress: () => void };

export function ToolTile({ icon, label, isMuted = false, onPress }: ToolTileProps) {
  const styles = useStyles();
  const color = isMuted ? colors.muted : colors.text;
  return (
    <Touchable style={styles.tile} onPress={onPress}>
      <LinearGradient style={StyleSheet.absoluteFill} colors={gradients.panel} />
      <Icon of={icon} size={28} color={color} />
      <Text style={[styles.label, { color }]} numberOfLines={1}>
        {label}
      </Text>
    </Touchable>
  );
}

const useStyles = designStyles({
  tile: {
    flex: 1,
    height: 80,
    flexDirection: "row",
    alignItems: "center",
    justifyContent: "center",
    gap: 12,
    borderWidth: 1,
    borderRadius: 12,
    borderColor: colors.edge,
    overflow: "hidden",
  },
  label: { fontSize: 20, lineHeight: 28, fontWeight: "500" },
});
