import { useState } from "react";
import { View } from "react-native";

import { designStyles } from "@/core/design/designStyles";
import { NameField } from "@/core/views/controls/NameField";
import { useTranslation } from "@/texts";

import { DialogFooter } from "./DialogFooter";

export type InputFormProps = {
  initialValue?: string;
  /** In UTF-16 units: most emoji count twice. */
  maxLength?: number;
  placeholder?: string;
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
  initialValue = "",
  maxLength = 20,
  placeholder,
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
  const submit = {
    label: submitText ?? t("common.submit"),
    isMain: true,
    disabled: isSubmitting || isRejected,
    onPress: () => onSubmit?.(text),
  };
  return (
    <>
      <View style={styles.body}>
        <NameField
          placeholder={placeholder ?? t("common.components.inputDialog.inputNamePlaceholder")}
          maxLength={maxLength}
          value={text}
          canClear={showClearButton}
          error={isRejected ? errorHint : undefined}
          onChangeText={setText}
        />
      </View>
      <DialogFooter buttons={[{ label: t("common.cancel"), disabled: isSubmitting, onPress: onClose }, submit]} />
    </>
  );
}

const useStyles = designStyles({
  body: { paddingHorizontal: 24, paddingTop: 24, paddingBottom: 32 },
});
