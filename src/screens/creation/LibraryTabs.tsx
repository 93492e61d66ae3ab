import { Text, View } from "react-native";

import type { DanceFilter } from "@/content/pendingDanceFilter";
import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { Touchable } from "@/core/views/Touchable";
import { useTranslation } from "@/texts";

import type { LibraryTab, useLibraryTabs } from "./lists/useLibraryTabs";

const tabLabels = { dance: "creation.danceLibraryTab", smart: "creation.smartTaskTab" } as const;
const filterLabels = {
  choreograph: "creation.choreography",
  imitate: "creation.videoImitation",
  manual: "creation.manualTeach",
} as const;

type LibraryTabsProps = ReturnType<typeof useLibraryTabs>;

/** The libraries at the left, and at the right the kinds of works in that of the works. */
export function LibraryTabs({ tabs, tab, showTab, filters, filter, showFilter }: LibraryTabsProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const drawTab = (key: LibraryTab) => (
    <Touchable key={key} role="tab" aria-selected={key === tab} hitSlop={12} onPress={() => showTab(key)}>
      <Text style={[styles.tab, key === tab && styles.shownTab]}>{t(tabLabels[key])}</Text>
    </Touchable>
  );
  const drawFilter = (key: DanceFilter) => (
    <Touchable
      key={key}
      style={[styles.filter, key === filter && styles.shownFilter]}
      role="tab"
      aria-selected={key === filter}
      onPress={() => showFilter(key)}
    >
      <Text style={[styles.filterLabel, key === filter && styles.shownLabel]}>{t(filterLabels[key])}</Text>
    </Touchable>
  );
  return (
    <View style={styles.line}>
      <View style={styles.tabs} role="tablist">
        {tabs.map(drawTab)}
      </View>
      {tab === "dance" && (
        <View style={styles.filters} role="tablist">
          {filters.map(drawFilter)}
        </View>
      )}
    </View>
  );
}

const useStyles = designStyles({
  line: {
    width: 1232,
    height: 48,
    flexDirection: "row",
    alignItems: "center",
    justifyContent: "space-between",
    marginTop: 8,
  },
  tabs: { flexDirection: "row", gap: 32 },
  tab: { fontSize: 22, lineHeight: 32, color: colors.muted },
  shownTab: { fontWeight: "500", color: colors.text },
  filters: {
    height: 48,
    flexDirection: "row",
    padding: 3,
    borderWidth: 1,
    borderRadius: 24,
    borderColor: colors.edge,
    backgroundColor: colors.well,
  },
  filter: {
    minWidth: 120,
    height: 40,
    alignItems: "center",
    justifyContent: "center",
    paddingHorizontal: 20,
    borderRadius: 20,
  },
  shownFilter: { backgroundColor: colors.control },
  filterLabel: { fontSize: 16, lineHeight: 24, fontWeight: "500", color: colors.muted },
  shownLabel: { color: colors.text },
});
