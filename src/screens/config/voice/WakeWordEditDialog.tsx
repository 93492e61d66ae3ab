import { useState } from "react";

import { designStyles } from "@/core/design/designStyles";
import { ConfirmDialog } from "@/core/overlays/ConfirmDialog";
import { TextField } from "@/core/views/controls/TextField";
import { useTranslation } from "@/texts";

type WakeWordEditDialogProps = { value: string; onCancel: () => void; onConfirm: (word: string) => void };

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
        maxLength={10}
        value={text}
        onChangeText={setText}
        counterFontPx={16}
      />
    </ConfirmDialog>
  );
}

const useStyles = designStyles({ field: { width: 488 } });
