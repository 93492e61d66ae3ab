import { useState } from "react";
import { View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { NameField } from "@/core/views/controls/NameField";
import { Lines } from "@/core/views/Lines";
import { useTranslation } from "@/texts";

import { DialogFooter } from "./DialogFooter";

export type InputFormProps = {
  initialValue?: string;
  /** In UTF-16 units: most emoji count twice. */
  maxLength?: number;
  placeholder?: string;
  fieldLabel?: string;
  /** One line each, below the field. */
  tips?: string[];
  /** Font sizes in design pixels. */
  inputFontPx?: number;
  counterFontPx?: number;
  submitText?: string;
  /** What was submitted can still be left. */
  submitDisabled?: boolean;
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
  fieldLabel,
  tips = [],
  inputFontPx,
  counterFontPx,
  submitText,
  submitDisabled = false,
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
    disabled: isSubmitting || submitDisabled || isRejected,
    onPress: () => onSubmit?.(text),
  };
  return (
    <>
      <View style={styles.body}>
        <NameField
          label={fieldLabel}
          inputFontPx={inputFontPx}
          counterFontPx={counterFontPx}
          placeholder={placeholder ?? t("common.components.inputDialog.inputNamePlaceholder")}
          maxLength={maxLength}
          value={text}
          canClear={showClearButton}
          // Its line is there from the start: the dialog must not jump while Chinese is composed.
          error={errorHint && (isRejected ? errorHint : "")}
          onChangeText={setText}
        />
        {tips.length > 0 && (
          <View style={styles.tips}>
            <Lines style={styles.tip}>{tips.join("\n")}</Lines>
          </View>
        )}
      </View>
      <DialogFooter buttons={[{ label: t("common.cancel"), disabled: isSubmitting, onPress: onClose }, submit]} />
    </>
  );
}

const useStyles = designStyles({
  body: { paddingHorizontal: 24, paddingTop: 24, paddingBottom: 32 },
  tips: { marginTop: 16 },
  tip: { fontSize: 20, lineHeight: 28, color: colors.body },
});
