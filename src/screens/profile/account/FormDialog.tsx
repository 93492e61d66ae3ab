import type { ReactNode } from "react";
import { ScrollView, Text } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { ConfirmDialog } from "@/core/overlays/ConfirmDialog";
import { useTranslation } from "@/texts";

/** The properties that `useAccountDialog` gives to each form. */
export type AccountFormProps = {
  /** The submitted text is being checked or stored. */
  isBusy: boolean;
  onSubmit: (text: string) => void;
  onClose: () => void;
};

type FormDialogProps = Omit<AccountFormProps, "onSubmit"> & {
  title: string;
  subtitle: string;
  submitText?: string;
  canSubmit?: boolean;
  onSubmit: () => void;
  children: ReactNode;
};

/** A dialog with a form. Only its own buttons close it, so that a tap next to it does not discard the text. */
export function FormDialog({
  title,
  subtitle,
  submitText,
  canSubmit = true,
  isBusy,
  onSubmit,
  onClose,
  children,
}: FormDialogProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  return (
    <ConfirmDialog
      isOpen
      title={title}
      width={560}
      showCancel={false}
      confirmText={submitText ?? t("common.submit")}
      confirmDisabled={!canSubmit}
      confirmLoading={isBusy}
      onConfirm={onSubmit}
      onClose={onClose}
    >
      {/* If the keyboard leaves too little space, the form scrolls, and the button stays visible. */}
      <ScrollView style={styles.form} keyboardShouldPersistTaps="handled">
        <Text style={styles.subtitle}>{subtitle}</Text>
        {children}
      </ScrollView>
    </ConfirmDialog>
  );
}

const useStyles = designStyles({
  form: { alignSelf: "stretch", flexGrow: 0, marginTop: -8, marginBottom: 8 },
  subtitle: { marginBottom: 24, fontSize: 20, lineHeight: 28, textAlign: "center", color: colors.body },
});
