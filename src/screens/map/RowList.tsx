import type { ReactElement } from "react";
import { FlatList, View } from "react-native";

import { at, designStyles } from "@/core/design/designStyles";
import { FADE, FadedList } from "@/core/views/FadedList";
import { EmptyState } from "@/core/views/waiting/EmptyState";

import { PlusButton } from "./PlusButton";
import { Survey } from "./Survey";

/** So many rows leave room below them. */
const SHORT = 3;

type RowListProps<Item> = {
  addTitle: string;
  onAdd: () => void;
  items: Item[];
  renderRow: (item: Item, index: number) => ReactElement;
};

/** What a map holds, row by row, below the button that adds another one. */
export function RowList<Item>({ addTitle, onAdd, items, renderRow }: RowListProps<Item>) {
  const styles = useStyles();
  if (items.length === 0) {
    return (
      <View style={styles.empty}>
        <PlusButton style={styles.plus} title={addTitle} onPress={onAdd} />
        <EmptyState style={styles.nothing} />
      </View>
    );
  }
  return (
    <View style={styles.content}>
      {items.length <= SHORT && <Survey style={styles.survey} />}
      <PlusButton title={addTitle} onPress={onAdd} />
      <FadedList style={styles.list}>
        <FlatList
          contentContainerStyle={styles.rows}
          showsVerticalScrollIndicator={false}
          data={items}
          keyExtractor={(_, i) => String(i)}
          renderItem={({ item, index }) => renderRow(item, index)}
        />
      </FadedList>
    </View>
  );
}

const useStyles = designStyles({
  empty: { ...at(340, 200, 600, 400), gap: 24 },
  plus: { alignSelf: "stretch" },
  nothing: { backgroundColor: "transparent" },
  content: { ...at(24, 96, 1232, 704), gap: 24 },
  survey: at(-24, 356, 1280, 500),
  list: { flex: 1 },
  rows: { gap: 10, paddingBottom: FADE },
});
