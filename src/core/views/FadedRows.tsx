import type { ComponentProps, RefAttributes } from "react";
import { FlatList, type FlatListProps } from "react-native";

import { designStyles } from "@/core/design/designStyles";

import { FADE_HEIGHT, FadedList } from "./FadedList";

type FadedRowsProps<Item> = Omit<FlatListProps<Item>, "style"> &
  RefAttributes<FlatList<Item>> &
  Pick<ComponentProps<typeof FadedList>, "style" | "background">;

/** A `FadedList` of rows. Rows without keys are identified by their index. */
export function FadedRows<Item>({ style, background, contentContainerStyle, ...rows }: FadedRowsProps<Item>) {
  const styles = useStyles();
  return (
    <FadedList style={style} background={background}>
      <FlatList
        contentContainerStyle={[styles.rows, contentContainerStyle]}
        showsVerticalScrollIndicator={false}
        keyExtractor={(_, i) => String(i)}
        {...rows}
      />
    </FadedList>
  );
}

const useStyles = designStyles({ rows: { paddingBottom: FADE_HEIGHT } });
