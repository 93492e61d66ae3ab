import { designStyles } from "@/core/design/designStyles";

/** The widths of the columns, for both their headings and their cells. */
export const useColumnStyles = designStyles({
  name: { width: 262 },
  status: { width: 104 },
  uploadedAt: { width: 203, paddingLeft: 32 },
  actions: { flex: 1, textAlign: "right" },
});
