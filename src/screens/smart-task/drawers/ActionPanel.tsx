import Blocks from "lucide-react-native/icons/blocks";
import Gamepad2 from "lucide-react-native/icons/gamepad-2";
import History from "lucide-react-native/icons/history";
import { useState } from "react";
import { Text, View } from "react-native";

import type { WorkItem } from "@/content/works/WorkItem";
import { colors } from "@/core/design/colors";
import { designStyles, inRow } from "@/core/design/designStyles";
import { FadedRows } from "@/core/views/FadedRows";
import { type Drawing, Icon } from "@/core/views/Icon";
import { Touchable } from "@/core/views/Touchable";
import { useHasLongWords, useTranslation } from "@/texts";

import { cardLooks } from "../canvas/cardLooks";
import { type ActionKind, isSupportedAction } from "../model/actions";
import { ACTION_COLOR, type ActionCard } from "../model/workflow";
import { ChoiceRow } from "./ChoiceRow";
import { Drawer } from "./Drawer";
import { MaterialLibrary } from "./MaterialLibrary";

const tabs = {
  common: { icon: History, types: ["move", "turn", "loop", "wait", "custom_voice", "low_power"] },
  material: { icon: Blocks, types: [] },
  interaction: { icon: Gamepad2, types: ["pose", "dialogue"] },
} as const satisfies Record<string, { icon: Drawing; types: string[] }>;
type Tab = keyof typeof tabs;
const TABS = Object.keys(tabs) as Tab[];
/** Every `ActionKind` must be listed in a tab: otherwise the compiler rejects the call of `tabWith` below. */
type Listed = (typeof tabs)[Tab]["types"][number];
const tabWith = (type?: Listed) => TABS.find((tab) => tabs[tab].types.some((listed) => listed === type));

type ActionPanelProps = {
  /** The kind of the action that the user wants to replace. */
  selected?: ActionKind;
  /** The card that the user wants to replace, if it is a work. */
  replaced?: ActionCard;
  onAdd: (type: ActionKind) => void;
  onAddMaterial: (work: WorkItem) => Promise<void>;
  onDelete?: () => void;
  onClose: () => void;
};

/** Lets the user choose an action. */
export function ActionPanel({ selected, replaced, onAdd, onAddMaterial, ...frame }: ActionPanelProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const hasLongWords = useHasLongWords();
  const [tab, setTab] = useState<Tab>(replaced ? "material" : (tabWith(selected) ?? "common"));
  return (
    <Drawer
      {...frame}
      title={t("smartTask.canvas.operation")}
      tabs={
        <View style={[styles.tabs, hasLongWords && styles.tightTabs]} role="tablist">
          {TABS.map((name) => (
            <Touchable
              key={name}
              style={styles.tab}
              role="tab"
              aria-selected={name === tab}
              hitSlop={8}
              onPress={() => setTab(name)}
            >
              <Icon
                of={tabs[name].icon}
                size={hasLongWords ? 20 : 24}
                color={name === tab ? colors.text : colors.muted}
              />
              <Text style={[styles.tabName, hasLongWords && styles.tightName, name === tab && styles.active]}>
                {t(`smartTask.actions.tabs.${name}`)}
              </Text>
            </Touchable>
          ))}
        </View>
      }
    >
      {tab === "material" ? (
        <MaterialLibrary replaced={replaced} onAdd={onAddMaterial} />
      ) : (
        <FadedRows
          style={styles.list}
          contentContainerStyle={styles.rows}
          background={colors.surface}
          data={tabs[tab].types}
          renderItem={({ item: type }) => (
            <ChoiceRow
              icon={cardLooks[type].icon}
              label={t(cardLooks[type].title)}
              color={ACTION_COLOR}
              isChosen={type === selected}
              onPress={isSupportedAction(type) ? () => onAdd(type) : undefined}
            />
          )}
        />
      )}
    </Drawer>
  );
}

const useStyles = designStyles({
  tabs: { flexDirection: "row", gap: 32 },
  tab: { ...inRow, gap: 8 },
  tabName: { fontSize: 22, lineHeight: 30, color: colors.muted },
  tightTabs: { gap: 16 },
  tightName: { fontSize: 18, lineHeight: 26 },
  active: { fontWeight: "500", color: colors.text },
  list: { flex: 1 },
  rows: { gap: 16 },
});
