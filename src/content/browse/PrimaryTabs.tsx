import { Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { Touchable } from "@/core/views/Touchable";
import { useTranslation } from "@/texts";

import { PRIMARY_TABS, type PrimaryTab } from "./tabs";

type PrimaryTabsProps = { value: PrimaryTab; onChange: (key: PrimaryTab) => void };

/** Official works, or the user's own. */
export function PrimaryTabs({ value, onChange }: PrimaryTabsProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  return (
    <View style={styles.row} role="tablist">
      {PRIMARY_TABS.map(({ key, labelKey }) => (
        <Touchable key={key} role="tab" aria-selected={key === value} hitSlop={12} onPress={() => onChange(key)}>
          <Text style={[styles.label, key === value && styles.chosen]}>{t(labelKey)}</Text>
        </Touchable>
      ))}
    </View>
  );
}

const useStyles = designStyles({
  row: { flexDirection: "row", gap: 32 },
  label: { fontSize: 22, lineHeight: 30, color: colors.muted },
  chosen: { fontWeight: "600", color: colors.text },
});
