import { useState } from "react";

import { isEmailAddress } from "@/core/isEmailAddress";
import { TextField } from "@/core/views/controls/TextField";
import { useTranslation } from "@/texts";

import { type AccountFormProps, FormDialog } from "./FormDialog";
import { cleanIdentifier, identifierErrorOf } from "./identifiers";

/** Asks for the new phone number or e-mail address of the account. */
export function NewPhoneModal({ currentPhone, onSubmit, ...form }: AccountFormProps & { currentPhone: string }) {
  const { t } = useTranslation();
  const [text, setText] = useState("");
  const [wasLeft, setWasLeft] = useState(false);
  const isEmail = isEmailAddress(currentPhone);
  const error = identifierErrorOf(text, currentPhone, isEmail);
  const isShown = error && text !== "" && (wasLeft || !error.isUnfinished);
  const kind = isEmail ? "Email" : "Phone";
  return (
    <FormDialog
      title={t(`profile.accountSecurity.new${kind}Title`)}
      subtitle={t(`profile.accountSecurity.new${kind}Subtitle`)}
      submitText={t(`profile.accountSecurity.${isEmail ? "verifyAndBindEmail" : "verifyAndBind"}`)}
      canSubmit={!error}
      onSubmit={() => onSubmit(text)}
      {...form}
    >
      <TextField
        placeholder={t(`profile.accountSecurity.new${kind}Placeholder`)}
        keyboardType={isEmail ? "email-address" : "phone-pad"}
        autoCapitalize="none"
        autoCorrect={false}
        value={text}
        error={isShown ? t(error.key) : undefined}
        onChangeText={(typed) => setText(cleanIdentifier(typed, isEmail))}
        onBlur={() => setWasLeft(true)}
      />
    </FormDialog>
  );
}
