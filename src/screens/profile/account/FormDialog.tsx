import X from "lucide-react-native/icons/x";
import type { ReactNode } from "react";
import { Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { Icon } from "@/core/Icon";
import { DialogCard } from "@/core/overlays/DialogCard";
import { DialogFooter } from "@/core/overlays/DialogFooter";
import { Touchable } from "@/core/Touchable";
import { useTranslation } from "@/texts";

type FormDialogProps = {
  title: string;
  subtitle?: string;
  submitText: string;
  canSubmit?: boolean;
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
  onSubmit,
  onClose,
  children,
}: FormDialogProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  return (
    <DialogCard isOpen title={title} width={560} onClose={onClose} closesBeside={false}>
      <View style={styles.body}>
        {!!subtitle && <Text style={styles.subtitle}>{subtitle}</Text>}
        {children}
      </View>
      <DialogFooter buttons={[{ label: submitText, isMain: true, disabled: !canSubmit, onPress: onSubmit }]} />
      <Touchable style={styles.close} aria-label={t("common.close")} hitSlop={12} onPress={onClose}>
        <Icon of={X} size={24} color={colors.muted} />
      </Touchable>
    </DialogCard>
  );
}

const useStyles = designStyles({
  body: { paddingHorizontal: 24, paddingTop: 8, paddingBottom: 32 },
  subtitle: { marginBottom: 24, fontSize: 20, lineHeight: 28, textAlign: "center", color: colors.muted },
  close: { position: "absolute", right: 24, top: 24, height: 32, justifyContent: "center" },
});
