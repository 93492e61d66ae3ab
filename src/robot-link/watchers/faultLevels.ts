import { colors } from "@/core/design/colors";

const levelColors = new Map([
  ["FATAL", "#FF5A5F"],
  ["CRITICAL", "#FF5A5F"],
  ["ERROR", "#FF7A59"],
  ["WARNING", "#EB985A"],
  ["INFO", "#4EA7FF"],
]);

export const colorOfFaultLevel = (level: string) => levelColors.get(level) ?? colors.muted;
