import { FlashList } from "@shopify/flash-list";
import { Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { useDesignScale } from "@/core/design/useDesignScale";
import { FADE_HEIGHT, FadedList } from "@/core/views/FadedList";
import { EmptyState } from "@/core/views/waiting/EmptyState";
import { LoadingState } from "@/core/views/waiting/LoadingState";
import { useTranslation } from "@/texts";

import type { GenerateRecord } from "./GenerateRecord";
import { RecordItem } from "./RecordItem";

type GenerateRecordListProps = {
  records: GenerateRecord[];
  selectedTaskId?: string;
  onSelect: (taskId: string) => void;
  loading: boolean;
  hasFailed: boolean;
  onRetry: () => void;
};

/**
 * In design pixels: how far beyond the visible area rows are rendered. Each row has a player, and a tablet can decode
 * only a few videos at the same time.
 */
const DRAWN_BEYOND = 100;

export function GenerateRecordList(props: GenerateRecordListProps) {
  const { records, selectedTaskId, onSelect, loading, hasFailed, onRetry } = props;
  const styles = useStyles();
  const { t } = useTranslation();
  const { scaledHeight } = useDesignScale();
  const empty = hasFailed
    ? { title: t("imitate.fetchListFailed"), onRetry }
    : { title: t("imitate.noRecords"), description: t("imitate.noRecordsDesc") };
  return (
    <View style={styles.area}>
      <Text style={styles.heading}>{t("imitate.generateRecords")}</Text>
      {loading ? (
        <LoadingState style={styles.frame} />
      ) : records.length === 0 ? (
        <EmptyState style={styles.frame} {...empty} />
      ) : (
        <FadedList style={styles.list}>
          <FlashList
            // By default, a new video would appear above the visible part of the list, where the user does not see it.
            maintainVisibleContentPosition={{ disabled: true }}
            contentContainerStyle={styles.rows}
            showsVerticalScrollIndicator={false}
            drawDistance={scaledHeight(DRAWN_BEYOND)}
            data={records}
            extraData={selectedTaskId}
            keyExtractor={({ task_id }) => task_id}
            renderItem={({ item }) => (
              <RecordItem
                // Without this key, the list would reuse a row for another video, together with its state.
                key={`${item.task_id} ${item.video}`}
                record={item}
                isSelected={item.task_id === selectedTaskId}
                onPress={() => onSelect(item.task_id)}
              />
            )}
          />
        </FadedList>
      )}
    </View>
  );
}

const useStyles = designStyles({
  area: { flex: 1, marginTop: 24 },
  heading: { marginBottom: 16, fontSize: 16, lineHeight: 24, fontWeight: "500", color: colors.muted },
  frame: {
    flex: 1,
    marginBottom: 24,
    borderWidth: 1,
    borderRadius: 12,
    borderColor: colors.line,
    backgroundColor: "transparent",
  },
  // The negative margin leaves room for the `RowPointer` of the selected row.
  list: { flex: 1, marginRight: -12 },
  rows: { paddingRight: 12, paddingBottom: FADE_HEIGHT },
});
