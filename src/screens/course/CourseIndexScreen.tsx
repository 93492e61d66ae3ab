import { router, useLocalSearchParams } from "expo-router";
import { useEffect, useRef, useState } from "react";
import { type FlatList, Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { linkTo } from "@/core/linkTo";
import type { ProductLine } from "@/core/robotTypes";
import { SearchBox } from "@/core/views/controls/SearchBox";
import { FadedRows } from "@/core/views/FadedRows";
import { Screen } from "@/core/views/Screen";
import { EmptyState } from "@/core/views/waiting/EmptyState";
import { LoadingState } from "@/core/views/waiting/LoadingState";
import { RefreshControl } from "@/platform/RefreshControl";
import { useTranslation } from "@/texts";

import { type Category, CategoryBar } from "./list/CategoryBar";
import { ProductLineTabs } from "./list/ProductLineTabs";
import { TutorialRow } from "./list/TutorialRow";
import { useTutorialList } from "./list/useTutorialList";
import type { TutorialRecord } from "./TutorialRecord";

/**
 * A key that does not depend on the order, so that a row keeps its cover. The name alone is not enough, since both
 * product lines have tutorials with the same names. Only a tutorial without a name is identified by its place.
 */
const keyOf = ({ robot_type, tutorial_name, updated_at }: TutorialRecord, i: number) =>
  tutorial_name ? [robot_type, tutorial_name, updated_at].join() : String(i);

/** The tutorials for the connected robot's product line, or for both lines. */
export function CourseIndexScreen() {
  const styles = useStyles();
  const { t } = useTranslation();
  const isForOwnRobot = useLocalSearchParams<{ courseEntry?: string }>().courseEntry === "home";
  const [tab, setTab] = useState<ProductLine>("zefra");
  const [category, setCategory] = useState<Category>("all");
  const [search, setSearch] = useState("");
  const list = useTutorialList({ line: isForOwnRobot ? undefined : tab, category, search });
  const { rows, robotType } = list;
  const isWaiting = list.isLoading && rows.length === 0;
  const rowList = useRef<FlatList>(null);
  useEffect(() => rowList.current?.scrollToOffset({ offset: 0, animated: false }), [tab, category, search]);

  const open = ({ tutorial_name = "" }: TutorialRecord) => {
    const tutorialName = tutorial_name.trim();
    if (tutorialName) router.push(linkTo("/(course)/[tutorialName]", { tutorialName, robotType }));
  };

  const isSearching = !!search.trim();
  const hasTwoRows = !isForOwnRobot && !isSearching;
  const categories = <CategoryBar value={category} onChange={setCategory} />;
  const emptyText = () => {
    if (isSearching && list.isKnown) return t("course.noSearchResults");
    return t(list.hasFailed ? "course.loadFailed" : "course.noTutorials");
  };
  return (
    // The space widens the gap after the back arrow.
    <Screen isInset title={` ${t("common.rooms.tutorial")}`}>
      <View style={styles.head}>
        <View style={styles.choice}>
          {isSearching ? (
            list.isKnown &&
            !isWaiting && (
              <Text style={styles.found} role="status">
                {t("course.foundPrefix")}
                <Text style={styles.count}>{rows.length}</Text>
                {t("course.foundSuffix")}
              </Text>
            )
          ) : isForOwnRobot ? (
            categories
          ) : (
            <ProductLineTabs value={tab} onChange={setTab} />
          )}
        </View>
        <SearchBox
          style={styles.search}
          value={search}
          onChangeText={setSearch}
          placeholder={t("common.searchPlaceholder")}
        />
      </View>
      {hasTwoRows && <View style={styles.categories}>{categories}</View>}
      <FadedRows
        ref={rowList}
        style={[styles.list, hasTwoRows && styles.lowerList]}
        contentContainerStyle={styles.rows}
        keyboardShouldPersistTaps="handled"
        refreshControl={<RefreshControl refreshing={list.isRefreshing} onRefresh={list.refresh} tintColor="#8E8E93" />}
        data={rows}
        keyExtractor={keyOf}
        renderItem={({ item }) => <TutorialRow tutorial={item} search={search} onPress={() => open(item)} />}
        ListEmptyComponent={
          isWaiting ? (
            <LoadingState style={styles.empty} title="" />
          ) : (
            <EmptyState style={styles.empty} title={emptyText()} />
          )
        }
      />
    </Screen>
  );
}

const useStyles = designStyles({
  head: { position: "absolute", left: 24, right: 24, top: 88, height: 54, flexDirection: "row", gap: 24 },
  choice: { flex: 1, alignItems: "flex-start" },
  found: { fontSize: 20, lineHeight: 48, color: colors.muted },
  count: { color: colors.text },
  search: { width: 280, height: 48, paddingHorizontal: 16, backgroundColor: colors.surface },
  categories: { position: "absolute", left: 24, right: 24, top: 160 },
  list: { position: "absolute", left: 24, right: 24, top: 160, bottom: 0 },
  lowerList: { top: 232 },
  rows: { flexGrow: 1, gap: 12 },
  empty: { flex: 1, backgroundColor: "transparent" },
});
