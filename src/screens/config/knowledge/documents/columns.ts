import { designStyles } from "@/core/design/designStyles";

/** The heads of the columns share them with the cells below. */
export const useColumns = designStyles({
  name: { width: 262 },
  status: { width: 104 },
  uploadedAt: { width: 203, paddingLeft: 32 },
  actions: { flex: 1, textAlign: "right" },
});
