import { useState } from "react";
import { Text } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { ConfirmDialog } from "@/core/overlays/ConfirmDialog";
import { TextField } from "@/core/views/controls/TextField";
import { useTranslation } from "@/texts";

type WakeWordEditDialogProps = { value: string; onCancel: () => void; onConfirm: (word: string) => void };

const MAX_LENGTH = 10;

export function WakeWordEditDialog({ value, onCancel, onConfirm }: WakeWordEditDialogProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const [text, setText] = useState(value);
  const word = text.trim();
  return (
    <ConfirmDialog
      isOpen
      title={t("config.voice.wakeWord")}
      width={560}
      confirmText={t("common.confirm")}
      onCancel={onCancel}
      onConfirm={() => word && onConfirm(word)}
    >
      <TextField
        style={styles.field}
        aria-label={t("config.voice.wakeWord")}
        autoFocus
        canClear
        maxLength={MAX_LENGTH}
        value={text}
        onChangeText={setText}
      >
        <Text style={styles.counter}>
          {text.length}/{MAX_LENGTH}
        </Text>
      </TextField>
    </ConfirmDialog>
  );
}

const useStyles = designStyles({
  field: { width: 488 },
  counter: { minWidth: 44, fontSize: 16, lineHeight: 24, textAlign: "right", color: colors.muted },
});
