import type { ComponentProps } from "react";
import { Image, type ImageSourcePropType, Text } from "react-native";

import { colors } from "@/core/design/colors";
import { at, designStyles, inRow } from "@/core/design/designStyles";
import { Card } from "@/core/views/Card";
import { type Drawing, Icon } from "@/core/views/Icon";

type FeatureCardProps = {
  source: ImageSourcePropType;
  icon: Drawing;
  iconSize: number;
  label: string;
  style: ComponentProps<typeof Card>["style"];
  onPress: () => void;
};

/** A small card with an icon and a label in front of a picture. */
export function FeatureCard({ source, icon, iconSize, label, style, onPress }: FeatureCardProps) {
  const styles = useStyles();
  return (
    <Card style={[styles.card, style]} onPress={onPress}>
      <Image style={styles.picture} source={source} />
      <Icon of={icon} size={iconSize} />
      <Text style={styles.label}>{label}</Text>
    </Card>
  );
}

const useStyles = designStyles({
  card: { ...inRow, justifyContent: "center", gap: 16 },
  picture: at(-1, -1, 242, 78),
  label: { fontSize: 20, lineHeight: 28, fontWeight: "500", color: colors.text },
});
