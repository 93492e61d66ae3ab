import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";

/** What the menu's rows and the head of its group have in common. */
export const useRowStyles = designStyles({
  row: { height: 60, flexDirection: "row", alignItems: "center", gap: 16, paddingHorizontal: 20, borderRadius: 12 },
  label: { flex: 1, fontSize: 20, lineHeight: 28, fontWeight: "500", color: colors.body },
  selectedLabel: { color: colors.text },
});
