import Check from "lucide-react-native/icons/check";
import Plus from "lucide-react-native/icons/plus";
import { ActivityIndicator, Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { centered, designStyles, inRow } from "@/core/design/designStyles";
import { Icon } from "@/core/views/Icon";
import { Touchable } from "@/core/views/Touchable";
import { useTranslation } from "@/texts";

import type { WorkItem } from "../works/WorkItem";
import { RowPointer } from "./RowPointer";
import { WorkThumbnail } from "./WorkThumbnail";

/** In design pixels. */
export const ROW_HEIGHT = 90;

type WorkItemRowProps = {
  item: WorkItem;
  isActive: boolean;
  onPress: () => void;
  /** Called by the button that adds the work. With this button, the row has the colours for a lighter background. */
  onAdd?: () => void;
  isAdded?: boolean;
  isAdding?: boolean;
  /** False while any work of the list is being added. */
  canAdd?: boolean;
  /** With this function, the picture of a work with a video is a button that calls the function. */
  onPreview?: () => void;
};

export function WorkItemRow({
  item,
  isActive,
  onPress,
  onAdd,
  isAdded = false,
  isAdding = false,
  canAdd = true,
  onPreview,
}: WorkItemRowProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const { name, duration, difficulty, tags = [] } = item;
  const risks = difficulty !== "hard" ? [] : tags.length > 0 ? tags : [t("common.dance.highRiskTag")];
  const background = { backgroundColor: isActive ? colors.control : onAdd ? colors.well : colors.surface };
  return (
    <View>
      {isActive && !onAdd && <RowPointer />}
      <Touchable
        style={[styles.row, background]}
        // In a browser, a button must not contain other buttons.
        role={onAdd ? "link" : "button"}
        aria-label={name}
        aria-selected={isActive}
        onPress={onPress}
      >
        <WorkThumbnail work={item} onPreview={onPreview} />
        <View style={styles.about}>
          <Text style={styles.name} numberOfLines={1}>
            {name}
          </Text>
          {(risks.length > 0 || !!duration) && (
            <View style={styles.facts}>
              {risks.map((risk, i) => (
                <View key={i} style={styles.chip}>
                  <Text style={styles.chipLabel} numberOfLines={1}>
                    {risk}
                  </Text>
                </View>
              ))}
              {!!duration && <Text style={[styles.duration, isActive && styles.activeDuration]}>{duration}</Text>}
            </View>
          )}
        </View>
        {onAdd && (
          <Touchable
            style={[styles.add, !canAdd && !isAdding && styles.dimmed]}
            aria-label={`${t("common.add")} ${name}`}
            hitSlop={8}
            disabled={!canAdd}
            onPress={onAdd}
          >
            {isAdding ? (
              <ActivityIndicator size="small" color={colors.text} />
            ) : (
              <Icon of={isAdded ? Check : Plus} size={24} />
            )}
          </Touchable>
        )}
      </Touchable>
    </View>
  );
}

const useStyles = designStyles({
  row: { ...inRow, height: ROW_HEIGHT, gap: 16, paddingLeft: 12, paddingRight: 20, borderRadius: 12 },
  about: { flex: 1, gap: 6 },
  name: { fontSize: 20, lineHeight: 28, fontWeight: "500", color: colors.text },
  facts: { ...inRow, height: 24, gap: 8 },
  chip: {
    flexShrink: 1,
    height: 24,
    justifyContent: "center",
    paddingHorizontal: 8,
    borderRadius: 6,
    backgroundColor: colors.stopBackground,
  },
  chipLabel: { fontSize: 14, lineHeight: 20, fontWeight: "500", color: colors.stopText },
  duration: { fontSize: 16, lineHeight: 24, color: colors.muted, fontVariant: ["tabular-nums"] },
  activeDuration: { color: colors.body },
  add: { ...centered, square: 32 },
  dimmed: { opacity: 0.5 },
});
