import { useState } from "react";

import { TextField } from "@/core/views/controls/TextField";
import { useTranslation } from "@/texts";

import { FormDialog } from "./FormDialog";
import { cleanIdentifier, problemOf } from "./identifiers";

type NewPhoneModalProps = {
  onClose: () => void;
  onSubmit: (identifier: string) => void;
  /** What the account is known by now; it is refused. */
  currentPhone?: string;
  isEmail?: boolean;
  title?: string;
  subtitle?: string;
  placeholder?: string;
  submitText?: string;
};

/** Asks for the phone number or e-mail address that an account shall move to. Every opening starts empty. */
export const NewPhoneModal = ({ isOpen, ...dialog }: NewPhoneModalProps & { isOpen: boolean }) =>
  isOpen && <OpenNewPhoneModal {...dialog} />;

function OpenNewPhoneModal({
  onClose,
  onSubmit,
  currentPhone = "",
  isEmail = false,
  title,
  subtitle,
  placeholder,
  submitText,
}: NewPhoneModalProps) {
  const { t } = useTranslation();
  const [text, setText] = useState("");
  const [wasLeft, setWasLeft] = useState(false);
  const problem = problemOf(text, currentPhone, isEmail);
  const isShown = problem && text !== "" && (wasLeft || !problem.isUnfinished);
  const kind = isEmail ? "Email" : "Phone";
  return (
    <FormDialog
      title={title ?? t(`profile.accountSecurity.new${kind}Title`)}
      subtitle={subtitle ?? t(`profile.accountSecurity.new${kind}Subtitle`)}
      submitText={submitText ?? t(`profile.accountSecurity.${isEmail ? "verifyAndBindEmail" : "verifyAndBind"}`)}
      canSubmit={!problem}
      onSubmit={() => onSubmit(text)}
      onClose={onClose}
    >
      <TextField
        placeholder={placeholder ?? t(`profile.accountSecurity.new${kind}Placeholder`)}
        keyboardType={isEmail ? "email-address" : "phone-pad"}
        autoCapitalize="none"
        autoCorrect={false}
        value={text}
        error={isShown ? t(problem.key) : undefined}
        onChangeText={(typed) => setText(cleanIdentifier(typed, isEmail))}
        onBlur={() => setWasLeft(true)}
      />
    </FormDialog>
  );
}
