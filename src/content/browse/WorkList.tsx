import { useRef } from "react";
import { type FlatList, View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { useDesignScale } from "@/core/design/useDesignScale";
import { FadedRows } from "@/core/views/FadedRows";
import { LoadingState } from "@/core/views/waiting/LoadingState";

import type { WorkItem } from "../works/WorkItem";
import { NoWorks } from "./NoWorks";
import { WorkItemRow } from "./WorkItemRow";

type WorkListProps = {
  data: WorkItem[];
  /** The colour that lies below. */
  ground?: string;
  /** The work that is highlighted. */
  activeKey?: string;
  onSelect: (key: string) => void;
  loading?: boolean;
  /** The list could not be loaded, which is not the same as an empty one. */
  hasFailed?: boolean;
  onRetry?: () => void;
  onAdd?: (work: WorkItem) => void;
  /** The work that was added, and the one that is being added. */
  selectedKey?: string;
  addingKey?: string;
  onPreview?: (work: WorkItem) => void;
};

/** So many rows are in sight without scrolling. */
const IN_SIGHT = 4;

/** At which row the list opens: the chosen one is in sight, and so is that there are others above it. */
const firstShown = (chosen: number) => (chosen < IN_SIGHT ? 0 : chosen - 1);

export function WorkList({ ground = colors.screenFoot, onRetry, ...props }: WorkListProps) {
  const { data, activeKey, onSelect, loading, hasFailed, onAdd, selectedKey, addingKey, onPreview } = props;
  const styles = useStyles();
  const pitch = useDesignScale().scaledHeight(106);
  const list = useRef<FlatList>(null);
  const opened = useRef<FlatList>(null);
  /** When the list has just come. With `initialScrollIndex`, a short one would never draw what is above. */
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
      ground={ground}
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
  // Wide enough for the pointer of the chosen row.
  list: { flex: 1, marginRight: -12 },
  rows: { paddingRight: 12 },
  // No gap between them: that before the first row drawn would move all others.
  row: { paddingBottom: 16 },
});
