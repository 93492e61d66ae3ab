import type { ReactElement } from "react";
import { ActivityIndicator, Text, View } from "react-native";

import { NoWorks } from "@/content/browse/NoWorks";
import type { DanceItem } from "@/content/works/DanceItem";
import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { FADE_HEIGHT } from "@/core/views/FadedList";
import { FadedRows } from "@/core/views/FadedRows";
import { LoadingState } from "@/core/views/waiting/LoadingState";
import { useTranslation } from "@/texts";

import type { Material } from "../drag/useMaterialDrag";
import { MaterialRow, type MaterialRowProps } from "./MaterialRow";

type MaterialListProps = Omit<MaterialRowProps, "material"> & {
  materials: Material[];
  /** The list from which `materials` come. Undefined for the user's songs, which need no loading. */
  list?: {
    items: DanceItem[];
    hasFailed: boolean;
    isLoading: boolean;
    isLoadingMore?: boolean;
    reload: () => void;
    loadMore?: () => void;
  };
  header?: ReactElement;
  /** Shown below the list, unless the list is empty. */
  hint?: string;
};

export function MaterialList({ materials, list, header, hint, ...row }: MaterialListProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  if (list && materials.length === 0) {
    if (list.isLoading) return <LoadingState style={styles.place} />;
    const title = t("choreograph.sidebar.empty");
    return <NoWorks style={styles.place} hasFailed={list.hasFailed} title={title} onRetry={list.reload} />;
  }
  return (
    <FadedRows
      style={styles.list}
      background={colors.field}
      contentContainerStyle={styles.rows}
      scrollEnabled={!row.drag.held}
      data={materials}
      // The list may contain a work twice, for example if another one was added between the loading of two pages. So the
      // index is part of the key.
      keyExtractor={({ work }, index) => `${index} ${work.key}`}
      renderItem={({ item: material }) => <MaterialRow {...row} material={material} />}
      onEndReachedThreshold={0.12}
      onEndReached={list?.loadMore}
      ListHeaderComponent={header}
      // The footer always has the same height: otherwise the list would request the next page again.
      ListFooterComponent={
        <View style={styles.footer}>
          {list?.isLoadingMore && <ActivityIndicator size="small" color={colors.go} />}
          {!!hint && materials.length > 0 && <Text style={styles.hint}>{hint}</Text>}
        </View>
      }
    />
  );
}

const useStyles = designStyles({
  place: { flex: 1, paddingBottom: 88, backgroundColor: "transparent" },
  list: { flex: 1, marginTop: 16, paddingHorizontal: 24 },
  rows: { gap: 16, paddingBottom: FADE_HEIGHT + 16 },
  footer: { height: 20 },
  hint: { fontSize: 14, lineHeight: 20, textAlign: "center", color: colors.muted },
});
