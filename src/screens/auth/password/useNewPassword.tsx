import { useState } from "react";

import { designStyles } from "@/core/design/designStyles";
import { TextField } from "@/core/views/controls/TextField";
import { type TextKey, useTranslation } from "@/texts";

import { isValidPassword } from "../isValidPassword";

type Entries = { password: string; confirmPassword: string };

/** The errors in a new password and in its repetition. The repetition is checked only if the password is valid. */
export function passwordErrors({ password, confirmPassword }: Entries, ifEmpty: TextKey) {
  const isGood = isValidPassword(password);
  const first: TextKey = password ? "common.account.passwordRuleHint" : ifEmpty;
  const second: TextKey = confirmPassword ? "auth.passwordMismatch" : "auth.confirmPasswordPlaceholder";
  return {
    password: isGood ? undefined : first,
    confirmPassword: isGood && password !== confirmPassword ? second : undefined,
  };
}

type Options = {
  entries: Entries;
  onChange: (change: Partial<Entries>) => void;
  placeholder: TextKey;
  /** The error for an empty first field. */
  ifEmpty?: TextKey;
};

/**
 * Returns two text `fields`, for a new password and its repetition. Each field shows its error after losing the focus.
 * `check` makes both fields show their errors, and returns whether the password can be used.
 */
export function useNewPassword({ entries, onChange, placeholder, ifEmpty = placeholder }: Options) {
  const styles = useStyles();
  const { t } = useTranslation();
  const [areErrorsShown, setAreErrorsShown] = useState({ password: false, confirmPassword: false });
  const errors = passwordErrors(entries, ifEmpty);
  const showErrors = (field: keyof Entries, isOn: boolean) =>
    setAreErrorsShown((shown) => ({ ...shown, [field]: isOn }));

  const fields = (["password", "confirmPassword"] as const).map((name) => {
    const error = areErrorsShown[name] ? errors[name] : undefined;
    return (
      <TextField
        key={name}
        style={name === "confirmPassword" && styles.repetition}
        placeholder={t(name === "password" ? placeholder : "auth.confirmPasswordPlaceholder")}
        isSecret
        autoCapitalize="none"
        autoCorrect={false}
        value={entries[name]}
        error={error && t(error)}
        onChangeText={(text) => onChange({ [name]: text })}
        onFocus={() => showErrors(name, false)}
        onBlur={() => showErrors(name, true)}
      />
    );
  });
  const check = () => {
    showErrors("password", true);
    if (!errors.password) showErrors("confirmPassword", true);
    return !errors.password && !errors.confirmPassword;
  };
  return { fields, check };
}

const useStyles = designStyles({ repetition: { marginTop: 24 } });
