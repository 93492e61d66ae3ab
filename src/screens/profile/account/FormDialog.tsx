import type { ReactNode } from "react";
import { ScrollView, Text } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { ConfirmDialog } from "@/core/overlays/ConfirmDialog";
import { useTranslation } from "@/texts";

/** How a dialog hands over what was typed. */
export type Answers = {
  /** What was submitted is being used. */
  isBusy: boolean;
  onSubmit: (text: string) => void;
  onClose: () => void;
};

type FormDialogProps = Omit<Answers, "onSubmit"> & {
  title: string;
  subtitle: string;
  submitText?: string;
  canSubmit?: boolean;
  onSubmit: () => void;
  children: ReactNode;
};

/** Asks for something to be typed. Only its own buttons close it, so that a slip beside it loses nothing. */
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
      {/* Above a keyboard there may not be room for all of it; the button stays in sight. */}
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
