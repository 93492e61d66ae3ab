import { LinearGradient } from "expo-linear-gradient";
import Plus from "lucide-react-native/icons/plus";
import { ActivityIndicator, FlatList, StyleSheet, View } from "react-native";

import { NoWorks } from "@/content/browse/NoWorks";
import { WorkThumbnail } from "@/content/browse/WorkThumbnail";
import type { DanceItem } from "@/content/works/DanceItem";
import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { FADE, FadedList } from "@/core/views/FadedList";
import { Icon } from "@/core/views/Icon";
import { Touchable } from "@/core/views/Touchable";
import { LoadingState } from "@/core/views/waiting/LoadingState";
import { useTranslation } from "@/texts";

import type { Material, MaterialDrag } from "../drag/useMaterialDrag";
import { MaterialRow } from "./MaterialRow";

type WorkMaterialsProps = {
  list: {
    items: DanceItem[];
    hasFailed: boolean;
    isLoading: boolean;
    isLoadingMore?: boolean;
    reload: () => void;
    loadMore?: () => void;
  };
  materialOf: (item: DanceItem) => Exclude<Material, { kind: "music" }>;
  /** What is being added: until it is there, nothing else is. */
  added?: Material;
  drag: MaterialDrag;
  onPreview: (item: DanceItem) => void;
  onAdd: (material: Material) => void;
};

/** The library's dances and actions, or the user's own works. */
export function WorkMaterials({ list, materialOf, added, drag, onPreview, onAdd }: WorkMaterialsProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const { items, hasFailed, isLoading, isLoadingMore, reload, loadMore } = list;

  if (isLoading && items.length === 0) return <LoadingState style={styles.place} />;
  if (items.length === 0)
    return (
      <NoWorks style={styles.place} hasFailed={hasFailed} onRetry={reload} title={t("choreograph.sidebar.empty")} />
    );
  return (
    <FadedList style={styles.list} ground={colors.field}>
      <FlatList
        contentContainerStyle={styles.rows}
        showsVerticalScrollIndicator={false}
        scrollEnabled={!drag.held}
        data={items}
        // A robot may hold a dance twice, and a list may grow between two of its pages.
        keyExtractor={({ id }, index) => `${index} ${id}`}
        onEndReachedThreshold={0.12}
        onEndReached={loadMore}
        // Always as high: a list that changes its height asks for the next page again.
        ListFooterComponent={
          loadMore && (
            <View style={styles.footer}>{isLoadingMore && <ActivityIndicator size="small" color={colors.go} />}</View>
          )
        }
        renderItem={({ item }) => {
          const { id, title, motionNameCn: name = title, duration, thumbnailUri: posterUri } = item;
          const preview = drag.ifPressed(() => onPreview(item));
          const material = materialOf(item);
          const isBusy = id === added?.item.id && material.kind === added.kind;
          return (
            <MaterialRow
              material={material}
              name={name}
              duration={duration.replace("--:--", "")}
              mark={<WorkThumbnail work={{ ...item, name, posterUri }} onPreview={preview} />}
              drag={drag}
              onPress={preview}
            >
              <Touchable
                style={styles.add}
                aria-label={`${t("common.add")} ${name}`}
                aria-busy={isBusy}
                disabled={!!added}
                onPress={() => onAdd(material)}
              >
                <LinearGradient
                  style={[StyleSheet.absoluteFill, styles.disc]}
                  colors={[colors.control, colors.raised]}
                />
                {isBusy ? <ActivityIndicator size="small" color={colors.text} /> : <Icon of={Plus} size={28} />}
              </Touchable>
            </MaterialRow>
          );
        }}
      />
    </FadedList>
  );
}

const useStyles = designStyles({
  place: { flex: 1, paddingBottom: 88, backgroundColor: "transparent" },
  list: { flex: 1, marginTop: 16, paddingHorizontal: 24 },
  rows: { gap: 16, paddingBottom: FADE + 16 },
  footer: { height: 20 },
  add: { square: 55, alignItems: "center", justifyContent: "center" },
  disc: { borderRadius: 27.5 },
});
