import { useRef } from "react";
import { type FlatList, View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { useDesignScale } from "@/core/design/useDesignScale";
import { FadedRows } from "@/core/views/FadedRows";
import { LoadingState } from "@/core/views/waiting/LoadingState";

import type { WorkItem } from "../works/WorkItem";
import { NoWorks } from "./NoWorks";
import { ROW_HEIGHT, WorkItemRow } from "./WorkItemRow";

type WorkListProps = {
  data: WorkItem[];
  /** The background colour, into which the rows fade at the edges. */
  background?: string;
  activeKey?: string;
  onSelect: (key: string) => void;
  loading?: boolean;
  /** True if the list could not be loaded. If `data` is empty, the user then sees an error message. */
  hasFailed?: boolean;
  onRetry?: () => void;
  onAdd?: (work: WorkItem) => void;
  /** The work that was added. Its row has a check mark. */
  selectedKey?: string;
  /** The work that is being added. Until this is done, no other work can be added. */
  addingKey?: string;
  onPreview?: (work: WorkItem) => void;
};

/** The space below each row, in design pixels. */
const GAP = 16;
/** The number of rows that are visible without scrolling. */
const IN_SIGHT = 4;

/**
 * The index of the top row when the list opens. If the selected row is further down, the row above it is also visible:
 * the user then sees that the list continues upwards.
 */
const firstShown = (chosen: number) => (chosen < IN_SIGHT ? 0 : chosen - 1);

export function WorkList({ background = colors.screenFoot, onRetry, ...props }: WorkListProps) {
  const { data, activeKey, onSelect, loading, hasFailed, onAdd, selectedKey, addingKey, onPreview } = props;
  const styles = useStyles();
  const { scaledHeight } = useDesignScale();
  const pitch = scaledHeight(ROW_HEIGHT) + scaledHeight(GAP);
  const list = useRef<FlatList>(null);
  const opened = useRef<FlatList>(null);
  /**
   * Scrolls to the selected row when the list appears. With `initialScrollIndex`, a short list would never draw the
   * rows above that index.
   */
  function showActive() {
    if (opened.current === list.current) return;
    opened.current = list.current;
    const index = firstShown(data.findIndex(({ key }) => key === activeKey));
    if (index > 0) list.current?.scrollToIndex({ index, animated: false });
  }
  if (loading) return <LoadingState style={styles.place} />;
  if (data.length === 0) return <NoWorks style={styles.place} hasFailed={hasFailed} onRetry={onRetry} />;
  return (
    <FadedRows
      ref={list}
      style={styles.list}
      background={background}
      contentContainerStyle={styles.rows}
      data={data}
      keyExtractor={({ key }) => key}
      getItemLayout={(_, index) => ({ length: pitch, offset: pitch * index, index })}
      onContentSizeChange={showActive}
      renderItem={({ item }) => (
        <View style={styles.row}>
          <WorkItemRow
            item={item}
            isActive={item.key === activeKey}
            onPress={() => onSelect(item.key)}
            onAdd={onAdd && (() => onAdd(item))}
            isAdded={item.key === selectedKey}
            isAdding={item.key === addingKey}
            canAdd={!addingKey}
            onPreview={onPreview && (() => onPreview(item))}
          />
        </View>
      )}
    />
  );
}

const useStyles = designStyles({
  place: { flex: 1, backgroundColor: "transparent" },
  // The negative margin leaves room for the `RowPointer` of the selected row.
  list: { flex: 1, marginRight: -12 },
  rows: { paddingRight: 12 },
  // Padding instead of a `gap`: the list would also put a gap above the first row that it draws, and move all rows.
  row: { paddingBottom: GAP },
});
