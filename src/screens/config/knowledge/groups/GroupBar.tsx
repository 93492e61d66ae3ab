import { LinearGradient } from "expo-linear-gradient";
import Plus from "lucide-react-native/icons/plus";
import { Image, ScrollView, Text, View } from "react-native";

import chosen from "@/assets/core/chosen.webp";
import { colors } from "@/core/design/colors";
import { designStyles, bordered, inRow } from "@/core/design/designStyles";
import { Icon } from "@/core/views/Icon";
import { Touchable } from "@/core/views/Touchable";
import { useTranslation } from "@/texts";

import { Badge } from "../../parts/Badge";
import { truncateGroupName } from "../documents/documentRules";
import { GroupDialogs } from "./GroupDialogs";
import { useScrollToChosen } from "./useScrollToChosen";
import { useGroupDialogs } from "./useGroupDialogs";
import type { KnowledgeGroups } from "./useGroups";

/** Fades into the colour of the screen behind the chips. */
const fading = ["#11141B00", "#11141B", "#11141B"] as const;
/** The width of the fade at each end of the row, in design pixels. */
const FADE = 24;

type GroupBarProps = { robot: string; groups: KnowledgeGroups; onDeleted: () => void };

/** Selects one of the groups, and opens the dialogs that create and manage them. */
export function GroupBar({ robot, groups, onDeleted }: GroupBarProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const dialogs = useGroupDialogs(robot, groups, onDeleted);
  const { row, onRowLayout, onScroll, onChipLayout } = useScrollToChosen(groups.chosen?.id, FADE);
  return (
    <View style={styles.bar}>
      <Text style={styles.heading}>{t("config.knowledge.groups.label")}</Text>
      <View style={styles.groups}>
        <ScrollView
          ref={row}
          horizontal
          contentContainerStyle={styles.row}
          showsHorizontalScrollIndicator={false}
          scrollEventThrottle={50}
          onLayout={onRowLayout}
          onScroll={onScroll}
        >
          {groups.all.map((group) => {
            const isChosen = group.id === groups.chosen?.id;
            return (
              <Touchable
                key={group.id}
                style={[styles.chip, isChosen && styles.chosenChip]}
                role="tab"
                aria-selected={isChosen}
                aria-label={group.name}
                onLayout={(event) => onChipLayout(group.id, event)}
                onPress={() => groups.choose(group.id)}
              >
                <Text style={[styles.name, isChosen && styles.chosenName]}>{truncateGroupName(group.name)}</Text>
                {group.isDefault && <Badge label={t("config.knowledge.groups.defaultTag")} />}
                <Text style={styles.count}>{group.documentCount}</Text>
                {isChosen && <Image style={styles.corner} source={chosen} />}
              </Touchable>
            );
          })}
        </ScrollView>
        <LinearGradient style={[styles.fade, styles.start]} colors={fading} start={[0, 0]} end={[1, 0]} />
        <LinearGradient style={styles.fade} colors={fading} start={[0, 0]} end={[1, 0]} />
      </View>
      <Touchable
        style={[styles.chip, styles.add, !robot && styles.off]}
        aria-label={t("config.knowledge.groups.create")}
        disabled={!robot}
        onPress={dialogs.startCreating}
      >
        <Icon of={Plus} size={22} />
      </Touchable>
      <Touchable style={styles.chip} onPress={dialogs.showList}>
        <Text style={[styles.name, styles.chosenName]}>{t("common.manage")}</Text>
      </Touchable>
      <GroupDialogs dialogs={dialogs} groups={groups.all} />
    </View>
  );
}

const useStyles = designStyles({
  bar: { ...inRow, gap: 12 },
  heading: { fontSize: 16, lineHeight: 24, fontWeight: "500", color: colors.muted },
  // The chips start after the fade, so a chip is faded only where the row continues.
  groups: { flex: 1, marginHorizontal: -12 },
  row: { flexDirection: "row", gap: 12, paddingHorizontal: FADE },
  fade: { position: "absolute", right: 0, top: 0, bottom: 0, width: FADE, pointerEvents: "none" },
  // The fade at the start of the row is the one at the end, turned around.
  start: { left: 0, transform: [{ rotate: "180deg" }] },
  chip: {
    ...bordered,
    ...inRow,
    height: 48,
    gap: 8,
    paddingHorizontal: 18,
    borderRadius: 12,
    backgroundColor: colors.surface,
    overflow: "hidden",
  },
  chosenChip: { paddingRight: 30, borderColor: colors.text, backgroundColor: colors.control },
  name: { fontSize: 16, lineHeight: 24, fontWeight: "500", color: colors.body },
  chosenName: { color: colors.text },
  count: { fontSize: 16, lineHeight: 24, fontVariant: ["tabular-nums"], color: colors.muted },
  corner: { position: "absolute", right: -1, bottom: -1, square: 26 },
  add: { width: 48, justifyContent: "center", paddingHorizontal: 0 },
  off: { opacity: 0.4 },
});
