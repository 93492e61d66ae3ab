import { View } from "react-native";

import { PrimaryTabs } from "@/content/browse/PrimaryTabs";
import { SecondaryTabs } from "@/content/browse/SecondaryTabs";
import { colors } from "@/core/design/colors";
import { designStyles, inRow } from "@/core/design/designStyles";
import { ActionSheet } from "@/core/overlays/ActionSheet";
import { SearchBox } from "@/core/views/controls/SearchBox";
import { useTranslation } from "@/texts";

import { LinkWorkList } from "./LinkWorkList";
import { workKindTexts, type SwarmWorkItem } from "./swarmWorks";
import { useLinkableWorks } from "./useLinkableWorks";

type LinkWorkProps = { onClose: () => void; onSelect: (work: SwarmWorkItem) => void };

const sides = [
  { key: "official", labelKey: "swarm.linkWork.primaryOfficial" },
  { key: "mine", labelKey: "swarm.linkWork.primaryMine" },
] as const;
const kinds = { official: ["official_dance", "official_action"], mine: ["choreography"] } as const;

/** Lets the user pick the work of a task. */
export function LinkWorkActionSheet({ onClose, onSelect }: LinkWorkProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const library = useLinkableWorks();
  const { side, kind } = library;
  const select = (work: SwarmWorkItem) => {
    onSelect(work);
    onClose();
  };
  return (
    <ActionSheet isOpen isTall title={t("swarm.taskModal.selectLinkedWork")} onClose={onClose}>
      <PrimaryTabs style={styles.sides} tabs={sides} color={colors.body} value={side} onChange={library.setSide} />
      <View style={styles.bar}>
        <SecondaryTabs
          style={styles[side]}
          tabs={kinds[side].map((key) => ({ key, labelKey: workKindTexts[key] }))}
          value={kind}
          onChange={library.setKind}
        />
        <SearchBox
          style={styles.search}
          placeholder={t("common.searchPlaceholder")}
          value={library.search}
          onChangeText={library.setSearch}
        />
      </View>
      <LinkWorkList library={library} onSelect={select} />
    </ActionSheet>
  );
}

const useStyles = designStyles({
  sides: { height: 40, alignItems: "center" },
  bar: { ...inRow, justifyContent: "space-between" },
  official: { width: 280 },
  mine: { width: 200 },
  search: { width: 360, height: 48 },
});
