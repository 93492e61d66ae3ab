import X from "lucide-react-native/icons/x";
import { useState } from "react";
import { Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { bareInput } from "@/core/views/controls/bareInput";
import { fieldRow } from "@/core/views/controls/fieldRow";
import { Icon } from "@/core/views/Icon";
import { Touchable } from "@/core/views/Touchable";
import { Input } from "@/platform/Input";
import { useTranslation } from "@/texts";

import { DialogFooter } from "./DialogFooter";

export type InputFormProps = {
  initialValue: string;
  /** In UTF-16 units: most emoji count twice. */
  maxLength?: number;
  placeholder?: string;
  cancelText?: string;
  submitText?: string;
  isSubmitting?: boolean;
  /** An empty text is never asked about. */
  validate?: (text: string) => boolean;
  errorHint?: string;
  showClearButton?: boolean;
  onClose?: () => void;
  /** Gets the text as it was typed, blanks included. */
  onSubmit?: (text: string) => void;
};

/** The field of an InputDialog with its buttons. */
export function InputForm({
  initialValue,
  maxLength = 20,
  placeholder,
  cancelText,
  submitText,
  isSubmitting = false,
  validate,
  errorHint,
  showClearButton = false,
  onClose,
  onSubmit,
}: InputFormProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const [text, setText] = useState(initialValue);
  const isRejected = !!validate && !!text && !validate(text);
  const hint = placeholder ?? t("common.components.inputDialog.inputNamePlaceholder");
  const canClear = showClearButton && !!text;
  const buttons = [
    { label: cancelText ?? t("common.cancel"), disabled: isSubmitting, onPress: onClose },
    {
      label: submitText ?? t("common.submit"),
      isMain: true,
      disabled: isSubmitting || isRejected,
      onPress: () => onSubmit?.(text),
    },
  ];
  return (
    <>
      <View style={styles.body}>
        <View style={[styles.field, isRejected && styles.rejected]}>
          <Input
            style={styles.input}
            aria-label={hint}
            placeholder={hint}
            placeholderTextColor={colors.muted}
            selectionColor={colors.go}
            maxLength={maxLength}
            value={text}
            onChangeText={setText}
          />
          {canClear && (
            <Touchable style={styles.clear} aria-label={t("common.clear")} hitSlop={9} onPress={() => setText("")}>
              <Icon of={X} size={16} />
            </Touchable>
          )}
          <Text style={styles.counter}>
            {text.length}/{maxLength}
          </Text>
        </View>
        {!!errorHint && (
          <Text style={styles.error} role="alert">
            {isRejected && errorHint}
          </Text>
        )}
      </View>
      <DialogFooter buttons={buttons} />
    </>
  );
}

const useStyles = designStyles({
  body: { gap: 8, paddingHorizontal: 24, paddingTop: 24, paddingBottom: 32 },
  field: { ...fieldRow, gap: 8, paddingHorizontal: 12, backgroundColor: colors.surface },
  rejected: { borderColor: colors.stop },
  input: bareInput,
  clear: {
    square: 30,
    alignItems: "center",
    justifyContent: "center",
    borderRadius: 15,
    backgroundColor: colors.control,
  },
  counter: { minWidth: 54, fontSize: 20, textAlign: "right", color: colors.muted, pointerEvents: "none" },
  error: { minHeight: 24, fontSize: 16, lineHeight: 24, fontWeight: "500", textAlign: "right", color: colors.stopText },
});
