import { colors } from "@/core/design/colors";

/** The look that all fields share. */
export const fieldRow = {
  height: 60,
  flexDirection: "row",
  alignItems: "center",
  gap: 12,
  paddingHorizontal: 20,
  borderWidth: 1,
  borderRadius: 12,
  borderColor: colors.pressed,
  backgroundColor: colors.field,
} as const;
