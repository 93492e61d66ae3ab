import { colors } from "@/core/design/colors";
import { at, designStyles, inRow } from "@/core/design/designStyles";

export const useStyles = designStyles({
  left: at(24, 96, 604, 704),
  right: at(652, 96, 604, 600),
  map: { height: 336, borderRadius: 12 },
  heading: { marginTop: 20, marginBottom: 12, fontSize: 16, lineHeight: 24, fontWeight: "500", color: colors.muted },
  count: { fontVariant: ["tabular-nums"], color: colors.text },
  list: { flex: 1 },
  rows: { gap: 16 },
  row: { ...inRow, height: 60, gap: 16, paddingHorizontal: 20 },
  name: { flex: 1, fontSize: 20, lineHeight: 28, color: colors.text },
  buttons: { position: "absolute", right: 24, top: 716, flexDirection: "row", gap: 20 },
});
