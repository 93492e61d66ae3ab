import { useState } from "react";

import { useNewPassword } from "@/screens/auth/password/useNewPassword";
import { useTranslation } from "@/texts";

import { type AccountFormProps, FormDialog } from "./FormDialog";

/** Asks for a new password, twice. */
export function PasswordModal({ onSubmit, ...form }: AccountFormProps) {
  const { t } = useTranslation();
  const [entries, setEntries] = useState({ password: "", confirmPassword: "" });
  const { fields, check } = useNewPassword({
    entries,
    onChange: (change) => setEntries((now) => ({ ...now, ...change })),
    placeholder: "common.account.passwordPlaceholder",
    ifEmpty: "profile.accountSecurity.passwordRequired",
  });
  return (
    <FormDialog
      title={t("common.account.newPasswordPlaceholder")}
      subtitle={t("common.account.passwordRuleHint")}
      onSubmit={() => check() && onSubmit(entries.password)}
      {...form}
    >
      {fields}
    </FormDialog>
  );
}
