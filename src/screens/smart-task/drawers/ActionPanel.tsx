import Gamepad2 from "lucide-react-native/icons/gamepad-2";
import History from "lucide-react-native/icons/history";
import { useState } from "react";
import { ScrollView, Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { Icon } from "@/core/views/Icon";
import { Touchable } from "@/core/views/Touchable";
import { useTranslation } from "@/texts";

import { iconOf } from "../canvas/nodeIcons";
import { titleOf } from "../canvas/nodeTexts";
import { ACTION_COLOR } from "../model/workflow";
import { ChoiceRow } from "./ChoiceRow";
import { Drawer } from "./Drawer";

const tabs = {
  common: { icon: History, types: ["move", "turn", "loop", "wait", "custom_voice", "low_power"] },
  interaction: { icon: Gamepad2, types: ["pose", "dialogue"] },
};
type Tab = keyof typeof tabs;

type ActionPanelProps = {
  /** Of the card that is to become another. */
  selected?: string;
  onAdd: (type: "move" | "turn") => void;
  onDelete?: () => void;
  onClose: () => void;
};

/** What the robot does next. */
export function ActionPanel({ selected, onAdd, ...frame }: ActionPanelProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const [tab, setTab] = useState<Tab>("common");
  return (
    <Drawer
      {...frame}
      title={t("smartTask.canvas.operation")}
      tabs={
        <View style={styles.tabs} role="tablist">
          {(Object.keys(tabs) as Tab[]).map((name) => (
            <Touchable
              key={name}
              style={styles.tab}
              role="tab"
              aria-selected={name === tab}
              hitSlop={8}
              onPress={() => setTab(name)}
            >
              <Icon of={tabs[name].icon} size={24} color={name === tab ? colors.text : colors.muted} />
              <Text style={[styles.tabName, name === tab && styles.active]}>{t(`smartTask.actions.tabs.${name}`)}</Text>
            </Touchable>
          ))}
        </View>
      }
    >
      <ScrollView contentContainerStyle={styles.rows} showsVerticalScrollIndicator={false}>
        {tabs[tab].types.map((type) => (
          <ChoiceRow
            key={type}
            icon={iconOf(type, "")}
            label={titleOf(t, type, "")}
            color={ACTION_COLOR}
            isChosen={type === selected}
            onPress={type === "move" || type === "turn" ? () => onAdd(type) : undefined}
          />
        ))}
      </ScrollView>
    </Drawer>
  );
}

const useStyles = designStyles({
  tabs: { flexDirection: "row", gap: 32 },
  tab: { flexDirection: "row", alignItems: "center", gap: 8 },
  tabName: { fontSize: 22, lineHeight: 30, color: colors.muted },
  active: { fontWeight: "500", color: colors.text },
  rows: { gap: 16, paddingBottom: 16 },
});
