import { colors } from "@/core/design/colors";

const levelColors = new Map([
  ["FATAL", "#FF5A5F"],
  ["CRITICAL", "#FF5A5F"],
  ["ERROR", "#FF7A59"],
  ["WARNING", "#EB985A"],
  ["INFO", "#4EA7FF"],
]);

/** How bad it is; grey when the robot does not say, or says it in a word that the app does not know. */
export const colorOfLevel = (level: string) => levelColors.get(level) ?? colors.muted;
