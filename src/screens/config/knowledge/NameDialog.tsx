import { useState } from "react";
import { Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { DialogCard } from "@/core/overlays/DialogCard";
import { DialogFooter } from "@/core/overlays/DialogFooter";
import { TextField } from "@/core/views/controls/TextField";
import { useTranslation } from "@/texts";

type NameDialogProps = {
  title: string;
  label: string;
  hint?: string;
  initialName?: string;
  /** In UTF-16 code units, so most emoji count as two. */
  maxLength: number;
  isSubmitting?: boolean;
  onCancel: () => void;
  /** The name is trimmed and never empty. */
  onConfirm: (name: string) => void;
};

/** Asks for the name of a new group or document, or for another name of a group. */
export const NameDialog = ({ isOpen, ...dialog }: NameDialogProps & { isOpen: boolean }) =>
  isOpen && <OpenDialog {...dialog} />;

function OpenDialog({ title, label, hint, initialName = "", maxLength, isSubmitting = false, ...on }: NameDialogProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const [text, setText] = useState(initialName);
  const name = text.trim();
  const disabled = !name || isSubmitting;
  const onPress = () => disabled || on.onConfirm(name);
  const cancel = () => isSubmitting || on.onCancel();
  return (
    <DialogCard isOpen title={title} hasCross width={560} minHeight={364} onClose={cancel} closesBeside={false}>
      <View style={styles.form}>
        <Text style={styles.label}>{label}</Text>
        <TextField
          aria-label={label}
          autoFocus
          canClear
          maxLength={maxLength}
          value={text}
          onChangeText={setText}
          onSubmitEditing={onPress}
        />
        {!!hint && <Text style={styles.hint}>{hint}</Text>}
      </View>
      <DialogFooter
        buttons={[
          { label: t("common.cancel"), disabled: isSubmitting, onPress: cancel },
          { label: t("common.confirm"), isMain: true, isBusy: isSubmitting, disabled, onPress },
        ]}
      />
    </DialogCard>
  );
}

const useStyles = designStyles({
  form: { flexGrow: 1, justifyContent: "center", gap: 12, paddingHorizontal: 36, paddingVertical: 16 },
  label: { fontSize: 16, lineHeight: 24, fontWeight: "500", color: colors.body },
  hint: { fontSize: 16, lineHeight: 24, color: colors.body },
});
