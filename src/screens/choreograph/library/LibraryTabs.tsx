import { Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { Touchable } from "@/core/views/Touchable";
import { useTranslation } from "@/texts";

const tabs = [
  ["official", "choreograph.sidebar.primaryOfficial"],
  ["mine", "choreograph.sidebar.primaryMine"],
  ["audio", "choreograph.sidebar.primaryAudio"],
] as const;
export type LibraryTab = (typeof tabs)[number][0];

export function LibraryTabs({ value, onChange }: { value: LibraryTab; onChange: (tab: LibraryTab) => void }) {
  const styles = useStyles();
  const { t } = useTranslation();
  return (
    <View style={styles.row} role="tablist">
      {tabs.map(([tab, label]) => (
        <Touchable
          key={tab}
          style={styles.tab}
          role="tab"
          aria-selected={tab === value}
          hitSlop={8}
          onPress={() => onChange(tab)}
        >
          <Text style={[styles.label, tab === value && styles.chosen]}>{t(label)}</Text>
          {tab === value && <View style={styles.mark} />}
        </Touchable>
      ))}
    </View>
  );
}

const useStyles = designStyles({
  row: {
    height: 63,
    flexDirection: "row",
    gap: 36,
    paddingHorizontal: 24,
    borderBottomWidth: 1,
    borderColor: colors.raised,
  },
  tab: { height: 62, justifyContent: "center" },
  label: { fontSize: 20, lineHeight: 28, color: colors.muted },
  chosen: { fontWeight: "500", color: colors.text },
  mark: {
    position: "absolute",
    left: 0,
    right: 0,
    bottom: -1,
    height: 3,
    borderRadius: 1.5,
    backgroundColor: colors.text,
  },
});
