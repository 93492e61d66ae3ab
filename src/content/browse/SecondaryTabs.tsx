import { Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { Touchable } from "@/core/views/Touchable";
import { useTranslation } from "@/texts";

import type { TabsProps } from "./PrimaryTabs";

/** A segmented bar. */
export function SecondaryTabs<Key extends string>({ tabs, value, onChange, style }: TabsProps<Key>) {
  const styles = useStyles();
  const { t } = useTranslation();
  return (
    <View style={[styles.bar, style]} role="tablist">
      {tabs.map(({ key, labelKey }) => {
        const isChosen = key === value;
        return (
          <Touchable
            key={key}
            style={[styles.segment, isChosen && styles.chosen]}
            role="tab"
            aria-selected={isChosen}
            onPress={() => onChange(key)}
          >
            <Text style={[styles.label, isChosen && styles.chosenLabel]} numberOfLines={1}>
              {t(labelKey)}
            </Text>
          </Touchable>
        );
      })}
    </View>
  );
}

const useStyles = designStyles({
  bar: {
    height: 48,
    flexDirection: "row",
    padding: 3,
    borderWidth: 1,
    borderRadius: 12,
    borderColor: colors.edge,
    backgroundColor: colors.well,
  },
  segment: { flex: 1, alignItems: "center", justifyContent: "center", borderRadius: 8 },
  chosen: { backgroundColor: colors.control },
  label: { fontSize: 16, lineHeight: 24, fontWeight: "500", color: colors.muted },
  chosenLabel: { color: colors.text },
});
