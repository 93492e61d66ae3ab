import { colors } from "@/core/design/colors";

/** A text input without a frame of its own, in the sheet of the field that it fills. */
export const bareInput = {
  flex: 1,
  minWidth: 0,
  height: 58,
  padding: 0,
  fontSize: 20,
  fontWeight: "500",
  color: colors.text,
  outlineWidth: 0,
  // Chromium draws its own ring, "auto", at any width.
  outlineStyle: "solid",
} as const;
