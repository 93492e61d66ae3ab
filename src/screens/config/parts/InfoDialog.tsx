import { View } from "react-native";

import { designStyles } from "@/core/design/designStyles";
import { ConfirmDialog, type ConfirmDialogProps } from "@/core/overlays/ConfirmDialog";
import { useTranslation } from "@/texts";

type InfoDialogProps = Pick<ConfirmDialogProps, "title" | "width" | "height" | "children"> & {
  isOpen: boolean;
  onClose: () => void;
};

/** What the user may want to know, or does without the app: nothing here is sent. */
export function InfoDialog({ onClose, children, ...dialog }: InfoDialogProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  return (
    <ConfirmDialog {...dialog} showConfirm={false} cancelText={t("common.close")} onCancel={onClose} onClose={onClose}>
      <View style={styles.body}>{children}</View>
    </ConfirmDialog>
  );
}

const useStyles = designStyles({
  body: { alignSelf: "stretch", gap: 24, paddingHorizontal: 12 },
});
