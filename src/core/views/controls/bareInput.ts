import { colors } from "@/core/design/colors";

/** A text input without a border, for a field that draws its own. */
export const bareInput = {
  flex: 1,
  minWidth: 0,
  height: 58,
  padding: 0,
  fontSize: 20,
  fontWeight: "500",
  color: colors.text,
  outlineWidth: 0,
  // With "auto", Chromium would draw its own focus ring despite the width of 0.
  outlineStyle: "solid",
} as const;
