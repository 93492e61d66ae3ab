import { Text, View } from "react-native";

import { SecondaryTabs } from "@/content/browse/SecondaryTabs";
import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { ActionSheet } from "@/core/overlays/ActionSheet";
import { SearchBox } from "@/core/views/controls/SearchBox";
import { Touchable } from "@/core/views/Touchable";
import { useTranslation } from "@/texts";

import { LinkWorkList } from "./LinkWorkList";
import type { SwarmWorkItem } from "./swarmWorks";
import { useLinkableWorks } from "./useLinkableWorks";

type LinkWorkProps = { onClose: () => void; onSelect: (work: SwarmWorkItem) => void };

const sides = [
  { key: "official", labelKey: "swarm.linkWork.primaryOfficial" },
  { key: "mine", labelKey: "swarm.linkWork.primaryMine" },
] as const;
const kinds = {
  official: [
    { key: "dance", labelKey: "swarm.linkWork.tabDance" },
    { key: "action", labelKey: "swarm.linkWork.tabAction" },
  ],
  mine: [{ key: "choreography", labelKey: "swarm.linkWork.tabChoreography" }],
} as const;

/** Lets the user pick the work of a task. Each opening begins with the official dances. */
export const LinkWorkActionSheet = ({ isOpen, ...sheet }: LinkWorkProps & { isOpen: boolean }) =>
  isOpen && <OpenSheet {...sheet} />;

function OpenSheet({ onClose, onSelect }: LinkWorkProps) {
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
      <View style={styles.sides} role="tablist">
        {sides.map(({ key, labelKey }) => (
          <Touchable
            key={key}
            role="tab"
            aria-selected={key === side}
            hitSlop={12}
            onPress={() => library.setSide(key)}
          >
            <Text style={[styles.side, key === side && styles.chosen]}>{t(labelKey)}</Text>
          </Touchable>
        ))}
      </View>
      <View style={styles.bar}>
        <View style={side === "official" ? styles.twoKinds : styles.oneKind}>
          {side === "official" ? (
            <SecondaryTabs tabs={kinds.official} value={kind} onChange={library.setKind} />
          ) : (
            <SecondaryTabs tabs={kinds.mine} value="choreography" onChange={() => {}} />
          )}
        </View>
        <SearchBox
          style={styles.search}
          placeholder={t("swarm.linkWork.searchPlaceholder")}
          value={library.search}
          onChangeText={library.setSearch}
        />
      </View>
      <LinkWorkList library={library} onSelect={select} />
    </ActionSheet>
  );
}

const useStyles = designStyles({
  sides: { height: 40, flexDirection: "row", alignItems: "center", gap: 32 },
  side: { fontSize: 22, lineHeight: 30, color: colors.body },
  chosen: { fontWeight: "600", color: colors.text },
  bar: { flexDirection: "row", alignItems: "center", justifyContent: "space-between" },
  twoKinds: { width: 280 },
  oneKind: { width: 200 },
  search: { width: 360, height: 48 },
});
