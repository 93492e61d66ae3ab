import { LinearGradient } from "expo-linear-gradient";
import { StyleSheet, Text } from "react-native";

import { colors, gradients } from "@/core/design/colors";
import { designStyles, bordered, inRow } from "@/core/design/designStyles";
import { type Drawing, Icon } from "@/core/views/Icon";
import { LitImage, type LitPicture } from "@/core/views/LitImage";
import { Touchable } from "@/core/views/Touchable";

type GradientCardProps = {
  /** A picture behind the content, for the two large cards. */
  bgImage?: LitPicture;
  icon: Drawing;
  label: string;
  isMuted?: boolean;
  onPress: () => void;
};

/** A card that opens a tool. */
export function GradientCard({ bgImage, icon, label, isMuted = false, onPress }: GradientCardProps) {
  const styles = useStyles();
  const color = isMuted ? colors.muted : colors.text;
  return (
    <Touchable style={[styles.card, !!bgImage && styles.large]} hitSlop={bgImage && 12} onPress={onPress}>
      {/* The picture has rounded corners of its own: a card with `overflow: "hidden"` would lose its larger touch area. */}
      {bgImage ? (
        <LitImage style={styles.picture} of={bgImage} />
      ) : (
        <LinearGradient style={[styles.picture, styles.surface]} colors={gradients.panel} />
      )}
      <Icon of={icon} size={bgImage ? 48 : 28} color={color} />
      <Text style={[styles.label, !!bgImage && styles.largeLabel, { color }]} numberOfLines={1}>
        {label}
      </Text>
    </Touchable>
  );
}

const useStyles = designStyles({
  card: { ...inRow, flex: 1, height: 80, justifyContent: "center", gap: 12 },
  large: { height: 120, gap: 16 },
  picture: { ...StyleSheet.absoluteFill, borderRadius: 12, overflow: "hidden" },
  surface: { ...bordered },
  label: { fontSize: 20, lineHeight: 28, fontWeight: "500" },
  largeLabel: { fontSize: 22, lineHeight: 32, fontWeight: "600" },
});
