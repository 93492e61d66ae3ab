import { LinearGradient } from "expo-linear-gradient";
import { StyleSheet, Text } from "react-native";

import { colors, gradients } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { type Drawing, Icon } from "@/core/views/Icon";
import { LitImage, type LitPicture } from "@/core/views/LitImage";
import { Touchable } from "@/core/views/Touchable";

type ToolCardProps = {
  /** Of one of the two large tools. */
  picture?: LitPicture;
  icon: Drawing;
  label: string;
  isMuted?: boolean;
  onPress: () => void;
};

/** The way into a tool. */
export function ToolCard({ picture, icon, label, isMuted = false, onPress }: ToolCardProps) {
  const styles = useStyles();
  const color = isMuted ? colors.muted : colors.text;
  return (
    <Touchable style={[styles.card, !!picture && styles.large]} onPress={onPress}>
      {picture ? (
        <LitImage style={StyleSheet.absoluteFill} of={picture} />
      ) : (
        <LinearGradient style={StyleSheet.absoluteFill} colors={gradients.panel} />
      )}
      <Icon of={icon} size={picture ? 48 : 28} color={color} />
      <Text style={[styles.label, !!picture && styles.largeLabel, { color }]} numberOfLines={1}>
        {label}
      </Text>
    </Touchable>
  );
}

const useStyles = designStyles({
  card: {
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
  large: { height: 120, gap: 16, borderWidth: 0 },
  label: { fontSize: 20, lineHeight: 28, fontWeight: "500" },
  largeLabel: { fontSize: 22, lineHeight: 32, fontWeight: "600" },
});
