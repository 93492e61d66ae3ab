import { type StyleProp, Text, type TextStyle, View, type ViewStyle } from "react-native";

import { colors } from "@/core/design/colors";
import { centered, designStyles, bordered } from "@/core/design/designStyles";
import { Touchable } from "@/core/views/Touchable";
import { useTranslation } from "@/texts";

import type { TabsProps } from "./PrimaryTabs";

type SecondaryTabsProps<Key> = TabsProps<Key> & {
  /** The style of each tab. Without this style, all tabs are equally wide. */
  tabStyle?: (key: Key) => StyleProp<ViewStyle>;
  labelStyle?: TextStyle;
};

/** Tabs that look like one segmented bar. */
export function SecondaryTabs<Key extends string>(props: SecondaryTabsProps<Key>) {
  const styles = useStyles();
  const { tabs, value, onChange, style, tabStyle = () => styles.equal, labelStyle } = props;
  const { t } = useTranslation();
  return (
    <View style={[styles.bar, style]} role="tablist">
      {tabs.map(({ key, labelKey }) => {
        const isChosen = key === value;
        return (
          <Touchable
            key={key}
            style={[styles.segment, tabStyle(key), isChosen && styles.chosen]}
            role="tab"
            aria-selected={isChosen}
            onPress={() => onChange(key)}
          >
            <Text style={[styles.label, labelStyle, isChosen && styles.chosenLabel]} numberOfLines={1}>
              {t(labelKey)}
            </Text>
          </Touchable>
        );
      })}
    </View>
  );
}

const useStyles = designStyles({
  bar: { ...bordered, height: 48, flexDirection: "row", padding: 3, borderRadius: 12, backgroundColor: colors.well },
  segment: { ...centered, borderRadius: 8 },
  equal: { flex: 1 },
  chosen: { backgroundColor: colors.control },
  label: { fontSize: 16, lineHeight: 24, fontWeight: "500", color: colors.muted },
  chosenLabel: { fontWeight: "500", color: colors.text },
});
