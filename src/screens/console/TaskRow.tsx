import { Text, View } from "react-native";

import { RowPointer } from "@/content/browse/RowPointer";
import { formatDateTime } from "@/core/dates";
import { colors } from "@/core/design/colors";
import { designStyles, inRow } from "@/core/design/designStyles";
import { useTimeZoneStore } from "@/core/timeZone";
import { Touchable } from "@/core/views/Touchable";
import type { SavedTask } from "@/screens/smart-task/robot/smartTaskApi";
import { useTranslation } from "@/texts";

type TaskRowProps = {
  task: SavedTask;
  /** The place in the list, starting at 1. */
  index: number;
  isSelected: boolean;
  onPress: () => void;
};

export function TaskRow({ task: { name, active, modified }, index, isSelected, onPress }: TaskRowProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const timeZone = useTimeZoneStore((state) => state.timeZone);
  return (
    <View>
      {isSelected && <RowPointer />}
      <Touchable style={[styles.row, isSelected && styles.selected]} aria-selected={isSelected} onPress={onPress}>
        <View style={styles.about}>
          <Text style={styles.name} numberOfLines={1}>
            {name || t("common.unnamedTask", { index })}
          </Text>
          {modified > 0 && (
            <Text style={[styles.date, isSelected && styles.clearer]}>{formatDateTime(modified, { timeZone })}</Text>
          )}
        </View>
        {active && (
          <View style={styles.badge}>
            <View style={styles.dot} />
            <Text style={styles.badgeLabel}>{t("console.task.activeBadge")}</Text>
          </View>
        )}
      </Touchable>
    </View>
  );
}

const useStyles = designStyles({
  row: { ...inRow, height: 90, gap: 16, paddingHorizontal: 20, borderRadius: 12, backgroundColor: colors.surface },
  selected: { backgroundColor: colors.control },
  about: { flex: 1, gap: 2 },
  name: { fontSize: 22, lineHeight: 30, fontWeight: "500", color: colors.text },
  date: { fontSize: 16, lineHeight: 24, color: colors.muted },
  clearer: { color: colors.body },
  badge: { ...inRow, gap: 8 },
  dot: { square: 8, borderRadius: 4, backgroundColor: colors.go },
  badgeLabel: { fontSize: 16, lineHeight: 24, fontWeight: "500", color: colors.go },
});
