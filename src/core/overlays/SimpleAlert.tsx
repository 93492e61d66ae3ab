import { View } from "react-native";

import { designStyles } from "@/core/design/designStyles";
import { useTranslation } from "@/texts";

import { ConfirmDialog, type ConfirmDialogProps } from "./ConfirmDialog";

type SimpleAlertProps = Pick<ConfirmDialogProps, "title" | "width" | "height" | "children"> & {
  isOpen: boolean;
  onClose: () => void;
};

/** A dialog that only informs: there is nothing to decide. */
export function SimpleAlert({ onClose, children, ...dialog }: SimpleAlertProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  return (
    <ConfirmDialog {...dialog} showConfirm={false} cancelText={t("common.close")} onCancel={onClose} onClose={onClose}>
      <View style={styles.body}>{children}</View>
    </ConfirmDialog>
  );
}

const useStyles = designStyles({
  body: { alignSelf: "stretch", gap: 24, paddingHorizontal: 12, paddingBottom: 12 },
});
