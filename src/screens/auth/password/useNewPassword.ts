import { useState } from "react";

import { type TextKey, useTranslation } from "@/texts";

import { isValidPassword } from "../isValidPassword";

type Entries = { password: string; confirmPassword: string };
type Field = keyof Entries;

/** What is wrong with a new password and its repetition; the second counts only once the first is good. */
export function passwordErrors({ password, confirmPassword }: Entries, ifEmpty: TextKey) {
  const isGood = isValidPassword(password);
  const first: TextKey = password ? "auth.passwordRuleHint" : ifEmpty;
  const second: TextKey = confirmPassword ? "auth.passwordMismatch" : "auth.confirmPasswordPlaceholder";
  return {
    password: isGood ? undefined : first,
    confirmPassword: isGood && password !== confirmPassword ? second : undefined,
  };
}

/**
 * The two fields of a new password. Each tells what is wrong after it was left, and both do after `check`,
 * which answers whether the password may be used. `ifEmpty` is said of an empty first field.
 */
export function useNewPassword(entries: Entries, ifEmpty: TextKey) {
  const { t } = useTranslation();
  const [isJudged, setIsJudged] = useState({ password: false, confirmPassword: false });
  const errors = passwordErrors(entries, ifEmpty);
  const judge = (field: Field, isOn: boolean) => setIsJudged((judged) => ({ ...judged, [field]: isOn }));

  const field = (name: Field) => {
    const error = isJudged[name] ? errors[name] : undefined;
    return {
      isSecret: true,
      autoCapitalize: "none",
      autoCorrect: false,
      value: entries[name],
      error: error && t(error),
      onFocus: () => judge(name, false),
      onBlur: () => judge(name, true),
    } as const;
  };
  const check = () => {
    judge("password", true);
    if (!errors.password) judge("confirmPassword", true);
    return !errors.password && !errors.confirmPassword;
  };
  return { field, check };
}
