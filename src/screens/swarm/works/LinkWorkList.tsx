import SearchX from "lucide-react-native/icons/search-x";
import { FlatList, Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { QuietButton } from "@/core/views/controls/QuietButton";
import { FADE, FadedList } from "@/core/views/FadedList";
import { Icon } from "@/core/views/Icon";
import { EmptyState } from "@/core/views/waiting/EmptyState";
import { LoadingState } from "@/core/views/waiting/LoadingState";
import { useTranslation } from "@/texts";

import { LinkWorkRow } from "./LinkWorkRow";
import type { SwarmWorkItem } from "./swarmWorks";
import type { useLinkableWorks } from "./useLinkableWorks";

type LinkWorkListProps = { library: ReturnType<typeof useLinkableWorks>; onSelect: (work: SwarmWorkItem) => void };

/** The works, or why there are none. */
export function LinkWorkList({ library, onSelect }: LinkWorkListProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const { isLoading, hasFailed, notice, query, works } = library;
  if (isLoading) return <LoadingState style={styles.place} title={t("swarm.linkWork.loading")} color={colors.body} />;
  if (hasFailed || notice) {
    return (
      <View style={styles.place}>
        <Text style={styles.notice}>{t(notice ?? "swarm.linkWork.loadFailed")}</Text>
        {hasFailed && <QuietButton isSmall label={t("swarm.linkWork.retry")} onPress={library.retry} />}
      </View>
    );
  }
  if (works.length === 0) {
    return (
      <>
        {query !== "" && (
          <View style={styles.noResult}>
            <Icon of={SearchX} size={24} color={colors.body} />
            <Text style={styles.notice}>{t("swarm.linkWork.noSearchResult", { query })}</Text>
          </View>
        )}
        <EmptyState style={styles.empty} title={t("swarm.linkWork.emptyTitle")} />
      </>
    );
  }
  return (
    <FadedList style={styles.list} ground={colors.dialogFoot}>
      <FlatList
        contentContainerStyle={styles.rows}
        showsVerticalScrollIndicator={false}
        data={works}
        keyExtractor={({ id }) => id}
        renderItem={({ item }) => <LinkWorkRow work={item} onSelect={() => onSelect(item)} />}
      />
    </FadedList>
  );
}

const useStyles = designStyles({
  place: { flex: 1, alignItems: "center", justifyContent: "center", gap: 20 },
  notice: { fontSize: 20, lineHeight: 28, textAlign: "center", color: colors.body },
  noResult: { marginTop: 48, flexDirection: "row", alignItems: "center", justifyContent: "center", gap: 12 },
  empty: { paddingBottom: 96, backgroundColor: "transparent" },
  list: { flex: 1 },
  rows: { gap: 12, paddingBottom: FADE },
});
