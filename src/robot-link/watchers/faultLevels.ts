import { colors } from "@/core/design/colors";

const levelColors = new Map([
  ["FATAL", "#FF5A5F"],
  ["CRITICAL", "#FF5A5F"],
  ["ERROR", "#FF7A59"],
  ["WARNING", "#EB985A"],
  ["INFO", "#4EA7FF"],
]);

/** The colour for a fault's level. Grey if the level is missing or unknown. */
export const colorOfLevel = (level: string) => levelColors.get(level) ?? colors.muted;
