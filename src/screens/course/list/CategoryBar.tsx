import { ScrollView, Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { Touchable } from "@/core/views/Touchable";
import { type TextKey, useTranslation } from "@/texts";

/** As the content server calls them. */
const categories = {
  all: "course.categoryAll",
  first_use: "course.categoryFirstUse",
  app_usage: "course.categoryAppUsage",
  accessory: "course.categoryAccessory",
  maintenance: "course.categoryMaintenance",
} satisfies Record<string, TextKey>;
export type Category = keyof typeof categories;

type CategoryBarProps = { value: Category; onChange: (category: Category) => void };

export function CategoryBar({ value, onChange }: CategoryBarProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  return (
    <ScrollView
      style={styles.place}
      horizontal
      showsHorizontalScrollIndicator={false}
      keyboardShouldPersistTaps="handled"
    >
      <View style={styles.bar} role="tablist">
        {Object.entries(categories).map(([name, label]) => {
          const category = name as Category;
          const isChosen = category === value;
          return (
            <Touchable
              key={category}
              style={[styles.chip, category === "all" && styles.narrow, isChosen && styles.chosen]}
              role="tab"
              aria-selected={isChosen}
              onPress={() => onChange(category)}
            >
              <Text style={[styles.label, isChosen && styles.chosenLabel]}>{t(label)}</Text>
            </Touchable>
          );
        })}
      </View>
    </ScrollView>
  );
}

const useStyles = designStyles({
  place: { flexGrow: 0, height: 48 },
  bar: { height: 48, flexDirection: "row", borderRadius: 12, overflow: "hidden", backgroundColor: colors.surface },
  chip: { height: 48, minWidth: 140, alignItems: "center", justifyContent: "center", paddingHorizontal: 20 },
  narrow: { minWidth: 100 },
  chosen: { backgroundColor: colors.control },
  label: { fontSize: 18, lineHeight: 26, color: colors.muted },
  chosenLabel: { fontWeight: "500", color: colors.text },
});
