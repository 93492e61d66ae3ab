import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";

export const useStyles = designStyles({
  body: { flex: 1, flexDirection: "row", gap: 32, paddingTop: 20, paddingBottom: 28, paddingHorizontal: 32 },
  left: { flex: 4, justifyContent: "space-between" },
  right: { flex: 6 },
  box: {
    height: 60,
    flexDirection: "row",
    alignItems: "center",
    paddingHorizontal: 20,
    borderWidth: 1,
    borderRadius: 12,
    borderColor: colors.pressed,
    backgroundColor: colors.field,
  },
  value: { flex: 1, fontSize: 20, lineHeight: 28, color: colors.text },
  radios: { height: 36, flexDirection: "row", alignItems: "center", gap: 48 },
  area: { flex: 1, height: "auto", flexDirection: "column", alignItems: "stretch", paddingTop: 18, paddingBottom: 14 },
  broadcast: {
    flex: 1,
    padding: 0,
    fontSize: 20,
    lineHeight: 31,
    textAlignVertical: "top",
    color: colors.text,
    outlineWidth: 0,
    outlineStyle: "solid",
  },
  counter: { fontSize: 16, lineHeight: 24, fontVariant: ["tabular-nums"], textAlign: "right", color: colors.muted },
  tooMuch: { color: colors.stopText },
});
