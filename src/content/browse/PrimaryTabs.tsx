import { type StyleProp, Text, View, type ViewStyle } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { Touchable } from "@/core/views/Touchable";
import { type TextKey, useTranslation } from "@/texts";

export type TabsProps<Key> = {
  tabs: readonly { key: Key; labelKey: TextKey }[];
  value: Key;
  onChange: (key: Key) => void;
  style?: StyleProp<ViewStyle>;
};

/** Switches between the parts of a library, such as official works and the user's own. */
export function PrimaryTabs<Key extends string>({
  tabs,
  value,
  onChange,
  color = colors.muted,
  style,
}: TabsProps<Key> & {
  /** The colour of the tabs that are not selected. Only needed on lighter backgrounds. */
  color?: string;
}) {
  const styles = useStyles();
  const { t } = useTranslation();
  return (
    <View style={[styles.row, style]} role="tablist">
      {tabs.map(({ key, labelKey }) => (
        <Touchable key={key} role="tab" aria-selected={key === value} hitSlop={12} onPress={() => onChange(key)}>
          <Text style={[styles.label, { color }, key === value && styles.chosen]}>{t(labelKey)}</Text>
        </Touchable>
      ))}
    </View>
  );
}

const useStyles = designStyles({
  row: { flexDirection: "row", gap: 32 },
  label: { fontSize: 22, lineHeight: 30 },
  chosen: { fontWeight: "600", color: colors.text },
});
