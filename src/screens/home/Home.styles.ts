import { colors } from "@/core/design/colors";
import { at, designStyles, inRow } from "@/core/design/designStyles";

export const useStyles = designStyles({
  content: { position: "absolute", top: 0 },
  wordmark: { position: "absolute", left: 24, top: 24, height: 48, justifyContent: "center" },
  create: { position: "absolute", right: 302, top: 455, width: 376, height: 180 },
  createPicture: at(-1, -1, 376, 180),
  createTitle: { ...inRow, position: "absolute", left: 28, top: 26, gap: 14 },
  createLabel: { fontSize: 22, lineHeight: 32, fontWeight: "500", color: colors.text },
  fleet: { position: "absolute", right: 24, top: 455, width: 242, height: 78 },
  tutorials: { position: "absolute", right: 24, top: 557, width: 242, height: 78 },
});
