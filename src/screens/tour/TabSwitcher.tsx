import { type StyleProp, Text, View, type ViewStyle } from "react-native";

import { colors } from "@/core/design/colors";
import { centered, designStyles } from "@/core/design/designStyles";
import { Touchable } from "@/core/views/Touchable";

type TabSwitcherProps<Key> = {
  tabs: { key: Key; label: string }[];
  activeTab: Key;
  onTabChange: (key: Key) => void;
  style?: StyleProp<ViewStyle>;
};

/** A row of tabs of equal width. */
export function TabSwitcher<Key extends string>({ tabs, activeTab, onTabChange, style }: TabSwitcherProps<Key>) {
  const styles = useStyles();
  return (
    <View style={[styles.pill, style]} role="tablist">
      {tabs.map(({ key, label }) => {
        const isActive = key === activeTab;
        return (
          <Touchable
            key={key}
            style={[styles.tab, isActive && styles.active]}
            role="tab"
            aria-selected={isActive}
            onPress={() => onTabChange(key)}
          >
            <Text style={[styles.label, isActive && styles.activeLabel]} numberOfLines={1}>
              {label}
            </Text>
          </Touchable>
        );
      })}
    </View>
  );
}

const useStyles = designStyles({
  pill: {
    height: 48,
    flexDirection: "row",
    borderWidth: 1,
    borderRadius: 24,
    borderColor: colors.control,
    overflow: "hidden",
    backgroundColor: colors.well,
  },
  tab: { ...centered, flex: 1 },
  active: { backgroundColor: colors.control },
  label: { fontSize: 24, lineHeight: 33, fontWeight: "500", color: colors.muted },
  activeLabel: { color: colors.text },
});
