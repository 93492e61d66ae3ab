import { Text } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { type Drawing, Icon } from "@/core/views/Icon";
import { LitImage, type LitPicture } from "@/core/views/LitImage";
import { Touchable } from "@/core/views/Touchable";

type GradientCardProps = { bgImage: LitPicture; icon: Drawing; label: string; onPress: () => void };

/** The way into one of the two large tools. */
export function GradientCard({ bgImage, icon, label, onPress }: GradientCardProps) {
  const styles = useStyles();
  return (
    <Touchable style={styles.card} hitSlop={12} onPress={onPress}>
      {/* Rounded by itself: a card that cut it off would lose its wider touch area, too. */}
      <LitImage style={styles.picture} of={bgImage} />
      <Icon of={icon} size={48} />
      <Text style={styles.label}>{label}</Text>
    </Touchable>
  );
}

const useStyles = designStyles({
  card: { flex: 1, height: 120, flexDirection: "row", alignItems: "center", justifyContent: "center", gap: 16 },
  picture: { position: "absolute", left: 0, top: 0, right: 0, bottom: 0, borderRadius: 12, overflow: "hidden" },
  label: { fontSize: 22, lineHeight: 32, fontWeight: "600", color: colors.text },
});
