import type { ReactNode } from "react";
import { View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { ConfirmDialog } from "@/core/overlays/ConfirmDialog";
import { useTranslation } from "@/texts";

type StatusDialogProps = {
  isOpen: boolean;
  title: string;
  /** In design pixels. */
  height: number;
  onClose: () => void;
  /** A `StatusRow` for each thing. */
  children: ReactNode;
};

/** Tells of a device in rows. */
export function StatusDialog({ children, onClose, ...card }: StatusDialogProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  return (
    <ConfirmDialog
      {...card}
      width={480}
      showCancel={false}
      confirmText={t("common.close")}
      confirmTextColor={colors.muted}
      onConfirm={onClose}
      onClose={onClose}
    >
      <View style={styles.rows}>{children}</View>
    </ConfirmDialog>
  );
}

const useStyles = designStyles({ rows: { gap: 16 } });
