import { View } from "react-native";

import { PrimaryTabs } from "@/content/browse/PrimaryTabs";
import { SecondaryTabs } from "@/content/browse/SecondaryTabs";
import { designStyles, inRow } from "@/core/design/designStyles";

import type { useLibraryTabs } from "./lists/useLibraryTabs";

const labels = {
  dance: "creation.danceLibraryTab",
  smart: "creation.smartTaskTab",
  choreograph: "common.rooms.choreography",
  imitate: "common.rooms.videoImitation",
  manual: "common.rooms.manualTeach",
} as const;
const labelled = <Key extends keyof typeof labels>(keys: readonly Key[]) =>
  keys.map((key) => ({ key, labelKey: labels[key] }));

/** The libraries on the left, and the kinds of works on the right. */
export function LibraryTabs(props: ReturnType<typeof useLibraryTabs>) {
  const { tabs, tab, showTab, filters, filter, showFilter } = props;
  const styles = useStyles();
  return (
    <View style={styles.line}>
      <PrimaryTabs tabs={labelled(tabs)} value={tab} onChange={showTab} />
      {tab === "dance" && (
        <SecondaryTabs
          style={filters.length > 1 ? styles.kinds : styles.kind}
          tabs={labelled(filters)}
          value={filter}
          onChange={showFilter}
        />
      )}
    </View>
  );
}

const useStyles = designStyles({
  line: { ...inRow, width: 1232, height: 48, justifyContent: "space-between", marginTop: 8 },
  kinds: { width: 480 },
  kind: { width: 160 },
});
