import { useState } from "react";
import { View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { NameField } from "@/core/views/controls/NameField";
import { Lines } from "@/core/views/Lines";
import { useTranslation } from "@/texts";

import { DialogCard } from "./DialogCard";
import { DialogFooter } from "./DialogFooter";

type InputDialogProps = {
  title?: string;
  initialValue?: string;
  /** In UTF-16 units: most emoji count as two. */
  maxLength?: number;
  placeholder?: string;
  fieldLabel?: string;
  /** Shown below the field, one line each. */
  tips?: string[];
  /** Font sizes in design pixels. */
  inputFontPx?: number;
  counterFontPx?: number;
  submitText?: string;
  /** Disables submitting, but not cancelling. */
  submitDisabled?: boolean;
  isSubmitting?: boolean;
  /** Not called for an empty text. */
  validate?: (text: string) => boolean;
  errorHint?: string;
  showClearButton?: boolean;
  onClose?: () => void;
  /** Gets the text exactly as typed, spaces included. */
  onSubmit?: (text: string) => void;
};

/** Asks for one short text, such as a name. The caller closes it. */
export const InputDialog = ({ isOpen = false, ...dialog }: InputDialogProps & { isOpen?: boolean }) =>
  isOpen && <OpenDialog {...dialog} />;

function OpenDialog({
  title,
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
}: InputDialogProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const [{ given, text }, setEntry] = useState({ given: initialValue, text: initialValue });
  // If the caller passes another initial value, that value replaces the text of the user.
  if (given !== initialValue) setEntry({ given: initialValue, text: initialValue });
  const isRejected = !!validate && !!text && !validate(text);
  const submit = {
    label: submitText ?? t("common.submit"),
    isMain: true,
    disabled: isSubmitting || submitDisabled || isRejected,
    onPress: () => onSubmit?.(text),
  };
  return (
    <DialogCard
      isOpen
      width={560}
      title={title ?? t("common.components.inputDialog.inputName")}
      // While submitting, neither the back button nor the dialog's buttons close it.
      onClose={isSubmitting ? undefined : onClose}
      closesBeside={false}
    >
      <View style={styles.body}>
        <NameField
          label={fieldLabel}
          inputFontPx={inputFontPx}
          counterFontPx={counterFontPx}
          placeholder={placeholder ?? t("common.components.inputDialog.inputNamePlaceholder")}
          maxLength={maxLength}
          value={text}
          canClear={showClearButton}
          // The line for the error is reserved from the start: the dialog must not jump while Chinese text is composed.
          error={errorHint && (isRejected ? errorHint : "")}
          onChangeText={(typed) => setEntry({ given, text: typed })}
        />
        {tips.length > 0 && (
          <View style={styles.tips}>
            <Lines style={styles.tip}>{tips.join("\n")}</Lines>
          </View>
        )}
      </View>
      <DialogFooter buttons={[{ label: t("common.cancel"), disabled: isSubmitting, onPress: onClose }, submit]} />
    </DialogCard>
  );
}

const useStyles = designStyles({
  body: { paddingHorizontal: 24, paddingTop: 24, paddingBottom: 32 },
  tips: { marginTop: 16 },
  tip: { fontSize: 20, lineHeight: 28, color: colors.body },
});
