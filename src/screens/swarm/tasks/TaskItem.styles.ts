import { colors } from "@/core/design/colors";
import { at, designStyles, inRow } from "@/core/design/designStyles";

export const useStyles = designStyles({
  card: { height: 196, borderRadius: 20 },
  picture: at(0, 0, 240, 196),
  name: {
    ...at(200, 20, 950, 32),
    fontSize: 22,
    lineHeight: 32,
    fontWeight: "600",
    color: colors.text,
  },
  more: { position: "absolute", right: 24, top: 22 },
  // Ends before the button.
  details: { position: "absolute", left: 200, top: 64, width: 760, gap: 8 },
  row: { ...inRow, height: 32, gap: 8 },
  label: { flexShrink: 0, width: 168, fontSize: 18, lineHeight: 26, color: colors.muted },
  work: { flexShrink: 1, fontSize: 18, lineHeight: 26, fontWeight: "500", color: colors.text },
  time: { fontSize: 18, lineHeight: 26, color: colors.text },
  chip: {
    flexShrink: 1,
    height: 30,
    justifyContent: "center",
    paddingHorizontal: 10,
    borderWidth: 1,
    borderRadius: 6,
    borderColor: colors.line,
    backgroundColor: colors.field,
  },
  chipText: { fontSize: 16, lineHeight: 24, fontVariant: ["tabular-nums"], color: colors.text },
  viewAll: { marginLeft: 8, fontSize: 16, lineHeight: 24, fontWeight: "500", color: colors.warm },
  action: {
    ...inRow,
    position: "absolute",
    right: 24,
    bottom: 24,
    height: 60,
    minWidth: 234,
    justifyContent: "center",
    gap: 12,
    paddingHorizontal: 24,
    borderWidth: 1,
    borderRadius: 12,
  },
  execute: { borderColor: colors.edge, backgroundColor: colors.control },
  add: { borderColor: colors.muted },
  actionText: { fontSize: 20, lineHeight: 28, fontWeight: "500", color: colors.text },
});
