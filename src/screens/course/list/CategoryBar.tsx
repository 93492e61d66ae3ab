import type { TabsProps } from "@/content/browse/PrimaryTabs";
import { SecondaryTabs } from "@/content/browse/SecondaryTabs";
import { designStyles } from "@/core/design/designStyles";

/** By the names that the content server gives them. */
const categories = [
  { key: "all", labelKey: "course.categoryAll" },
  { key: "first_use", labelKey: "course.categoryFirstUse" },
  { key: "app_usage", labelKey: "course.categoryAppUsage" },
  { key: "accessory", labelKey: "course.categoryAccessory" },
  { key: "maintenance", labelKey: "course.categoryMaintenance" },
] as const;
export type Category = (typeof categories)[number]["key"];

export const CategoryBar = (choice: Pick<TabsProps<Category>, "value" | "onChange">) => (
  <SecondaryTabs style={useStyles().bar} tabs={categories} {...choice} />
);

const useStyles = designStyles({ bar: { width: 720 } });
