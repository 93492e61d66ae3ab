import type { ReactNode } from "react";
import { ScrollView, Text } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { DialogCard } from "@/core/overlays/DialogCard";
import { DialogFooter } from "@/core/overlays/DialogFooter";

type FormDialogProps = {
  title: string;
  subtitle?: string;
  submitText: string;
  canSubmit?: boolean;
  /** What was submitted is being worked on. */
  isBusy?: boolean;
  onSubmit: () => void;
  onClose: () => void;
  children: ReactNode;
};

/** Asks for something to be typed. Only its own buttons close it, so that a slip beside it loses nothing. */
export function FormDialog({
  title,
  subtitle,
  submitText,
  canSubmit = true,
  isBusy = false,
  onSubmit,
  onClose,
  children,
}: FormDialogProps) {
  const styles = useStyles();
  const submit = { label: submitText, isMain: true, disabled: !canSubmit || isBusy, isBusy, onPress: onSubmit };
  return (
    <DialogCard isOpen title={title} hasCross width={560} onClose={onClose} closesBeside={false}>
      {/* Above a keyboard there may not be room for all of it; the button stays in sight. */}
      <ScrollView style={styles.form} contentContainerStyle={styles.body} keyboardShouldPersistTaps="handled">
        {!!subtitle && <Text style={styles.subtitle}>{subtitle}</Text>}
        {children}
      </ScrollView>
      <DialogFooter buttons={[submit]} />
    </DialogCard>
  );
}

const useStyles = designStyles({
  form: { flexGrow: 0, flexShrink: 1 },
  body: { paddingHorizontal: 24, paddingTop: 8, paddingBottom: 32 },
  subtitle: { marginBottom: 24, fontSize: 20, lineHeight: 28, textAlign: "center", color: colors.body },
});
