import { LinearGradient } from "expo-linear-gradient";
import { Image, StyleSheet, Text, View } from "react-native";

import performance from "@/assets/content/performance.webp";
import { colors } from "@/core/design/colors";
import { designStyles, bordered, inRow } from "@/core/design/designStyles";
import { Touchable } from "@/core/views/Touchable";
import { useTranslation } from "@/texts";

import { cardLookOf } from "./cardLooks";
import { Halo } from "./Halo";
import { Sheen } from "./Sheen";
import { Tile } from "./Tile";
import { translateCardDetail } from "./words";

type WorkflowNodeProps = {
  /** The type of an action, or "trigger" for a trigger and for the head of a branch. */
  type: string;
  /** Title and details as stored, in Chinese. The card translates them. */
  title: string;
  details: string[];
  /** The colour of the tile behind the icon. Without it, there is no icon. */
  iconBg?: string;
  /** The robot is performing this action. */
  isActive?: boolean;
  /** The open drawer belongs to this card. */
  isSelected?: boolean;
  onPress?: () => void;
};

/** The card of a trigger, a branch or an action. */
export function WorkflowNode({
  type,
  title,
  details,
  iconBg,
  isActive = false,
  isSelected = false,
  onPress,
}: WorkflowNodeProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const look = cardLookOf({ type, title });
  const isHead = type === "trigger" && !iconBg;
  const card = (
    <View style={[styles.card, isHead && styles.head, isSelected && styles.selected, isActive && styles.active]}>
      <Sheen />
      {isActive && (
        <LinearGradient
          style={styles.tint}
          colors={[`${colors.go}2E`, `${colors.go}00`]}
          start={[0, 0.5]}
          end={[1, 0.5]}
        />
      )}
      {look.icon ? (
        !!iconBg && <Tile icon={look.icon} color={iconBg} />
      ) : (
        <Image style={styles.picture} source={performance} />
      )}
      <View style={styles.texts}>
        <Text style={styles.title} numberOfLines={1}>
          {look.title ? t(look.title) : title}
        </Text>
        {details.length > 0 && (
          <View style={[styles.details, isHead && styles.wrapped]}>
            {details.map((detail, i) => (
              <Text
                key={i}
                // If there is too little space, a work's name is cut off, but not its duration. On other cards, the
                // last detail is cut off.
                style={[
                  styles.detail,
                  (isActive || isSelected) && styles.clearer,
                  !isHead && i === (look.icon ? details.length - 1 : 0) && styles.shrinking,
                ]}
                numberOfLines={1}
              >
                {translateCardDetail(t, detail)}
              </Text>
            ))}
          </View>
        )}
      </View>
    </View>
  );
  return (
    <View>
      {isActive && <Halo />}
      {onPress ? <Touchable onPress={onPress}>{card}</Touchable> : card}
    </View>
  );
}

const useStyles = designStyles({
  card: {
    ...bordered,
    ...inRow,
    gap: 16,
    paddingVertical: 15,
    paddingHorizontal: 23,
    borderRadius: 12,
    backgroundColor: colors.well,
  },
  head: { maxWidth: 380, borderColor: `${colors.event}8C` },
  selected: { borderColor: colors.pressed, backgroundColor: colors.control },
  // The border is wider and the padding smaller, so the content does not move.
  active: { borderWidth: 2, paddingVertical: 14, paddingHorizontal: 22, borderColor: colors.go },
  tint: { ...StyleSheet.absoluteFill, borderRadius: 11 },
  picture: { square: 66, borderRadius: 12 },
  texts: { flexShrink: 1, gap: 8 },
  title: { fontSize: 22, lineHeight: 30, fontWeight: "500", color: colors.text },
  details: { flexDirection: "row", gap: 16 },
  wrapped: { flexWrap: "wrap", rowGap: 2 },
  detail: { flexShrink: 0, fontSize: 14, lineHeight: 22, color: colors.muted },
  shrinking: { flexShrink: 1 },
  clearer: { color: colors.body },
});
