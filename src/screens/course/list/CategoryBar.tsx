import { ScrollView } from "react-native";

import type { TabsProps } from "@/content/browse/PrimaryTabs";
import { SecondaryTabs } from "@/content/browse/SecondaryTabs";
import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";

/** `key` is the name on the content server. */
const categories = [
  { key: "all", labelKey: "course.categoryAll" },
  { key: "first_use", labelKey: "course.categoryFirstUse" },
  { key: "app_usage", labelKey: "course.categoryAppUsage" },
  { key: "accessory", labelKey: "course.categoryAccessory" },
  { key: "maintenance", labelKey: "course.categoryMaintenance" },
] as const;
export type Category = (typeof categories)[number]["key"];

export function CategoryBar(choice: Pick<TabsProps<Category>, "value" | "onChange">) {
  const styles = useStyles();
  return (
    <ScrollView
      style={styles.place}
      horizontal
      showsHorizontalScrollIndicator={false}
      keyboardShouldPersistTaps="handled"
    >
      <SecondaryTabs
        style={styles.bar}
        tabStyle={(key) => [styles.chip, key === "all" && styles.narrow]}
        labelStyle={styles.label}
        tabs={categories}
        {...choice}
      />
    </ScrollView>
  );
}

const useStyles = designStyles({
  place: { flexGrow: 0, height: 48 },
  // The chips fill the bar, without gaps between them.
  bar: { padding: 0, borderWidth: 0, overflow: "hidden", backgroundColor: colors.surface },
  chip: { minWidth: 140, paddingHorizontal: 20, borderRadius: 0 },
  narrow: { minWidth: 100 },
  label: { fontSize: 18, lineHeight: 26, fontWeight: "400" },
});
