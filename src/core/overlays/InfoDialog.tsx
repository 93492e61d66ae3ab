import { View } from "react-native";

import { designStyles } from "@/core/design/designStyles";
import { useTranslation } from "@/texts";

import { ConfirmDialog, type ConfirmDialogProps } from "./ConfirmDialog";

type InfoDialogProps = Pick<ConfirmDialogProps, "title" | "width" | "height" | "children"> & {
  isOpen: boolean;
  onClose: () => void;
};

/** What the user may want to know, or does without the app: there is nothing to decide. */
export function InfoDialog({ onClose, children, ...dialog }: InfoDialogProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  return (
    <ConfirmDialog {...dialog} showCancel={false} confirmText={t("common.close")} onConfirm={onClose} onClose={onClose}>
      <View style={styles.body}>{children}</View>
    </ConfirmDialog>
  );
}

const useStyles = designStyles({
  body: { alignSelf: "stretch", gap: 24, paddingHorizontal: 12, paddingBottom: 12 },
});
