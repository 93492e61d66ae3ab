import { colors } from "@/core/design/colors";
import { centered, designStyles, inRow } from "@/core/design/designStyles";

export const useStyles = designStyles({
  row: { ...inRow, height: 90, gap: 16, paddingLeft: 12, paddingRight: 20, borderRadius: 12 },
  about: { flex: 1, gap: 6 },
  name: { fontSize: 20, lineHeight: 28, fontWeight: "500", color: colors.text },
  facts: { ...inRow, height: 24, gap: 8 },
  chip: {
    flexShrink: 1,
    height: 24,
    justifyContent: "center",
    paddingHorizontal: 8,
    borderRadius: 6,
    backgroundColor: colors.stopBackground,
  },
  chipLabel: { fontSize: 14, lineHeight: 20, fontWeight: "500", color: colors.stopText },
  duration: { fontSize: 16, lineHeight: 24, color: colors.muted, fontVariant: ["tabular-nums"] },
  activeDuration: { color: colors.body },
  add: { ...centered, square: 32 },
  dimmed: { opacity: 0.5 },
});
