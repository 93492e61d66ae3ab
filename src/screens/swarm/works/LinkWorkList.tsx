import SearchX from "lucide-react-native/icons/search-x";
import { Text, View } from "react-native";

import { NoWorks } from "@/content/browse/NoWorks";
import { colors } from "@/core/design/colors";
import { designStyles, inRow } from "@/core/design/designStyles";
import { FadedRows } from "@/core/views/FadedRows";
import { Icon } from "@/core/views/Icon";
import { LoadingState } from "@/core/views/waiting/LoadingState";
import { useTranslation } from "@/texts";

import { LinkWorkRow } from "./LinkWorkRow";
import type { SwarmWorkItem } from "./swarmWorks";
import type { useLinkableWorks } from "./useLinkableWorks";

type LinkWorkListProps = { library: ReturnType<typeof useLinkableWorks>; onSelect: (work: SwarmWorkItem) => void };

/** The works, or the reason why there are none. */
export function LinkWorkList({ library, onSelect }: LinkWorkListProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const { isLoading, hasFailed, notice, query, works } = library;
  const look = { style: styles.place, color: colors.body };
  if (notice) return <NoWorks {...look} title={t(notice)} />;
  if (isLoading) return <LoadingState {...look} title={t("swarm.linkWork.loading")} />;
  if (works.length === 0) {
    return (
      <>
        {!!query && !hasFailed && (
          <View style={styles.noResult}>
            <Icon of={SearchX} size={24} color={colors.body} />
            <Text style={styles.query}>{t("swarm.linkWork.noSearchResult", { query })}</Text>
          </View>
        )}
        <NoWorks
          {...look}
          style={[styles.place, styles.empty]}
          title={t("swarm.linkWork.emptyTitle")}
          hasFailed={hasFailed}
          onRetry={library.retry}
        />
      </>
    );
  }
  return (
    <FadedRows
      style={styles.place}
      background={colors.dialogFoot}
      contentContainerStyle={styles.rows}
      data={works}
      keyExtractor={({ id }) => id}
      renderItem={({ item }) => <LinkWorkRow work={item} onSelect={() => onSelect(item)} />}
    />
  );
}

const useStyles = designStyles({
  place: { flex: 1, backgroundColor: "transparent" },
  noResult: { ...inRow, marginTop: 48, justifyContent: "center", gap: 12 },
  query: { fontSize: 20, lineHeight: 28, color: colors.body },
  empty: { paddingBottom: 96 },
  rows: { gap: 12 },
});
