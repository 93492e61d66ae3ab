import { useState } from "react";

import { designStyles } from "@/core/design/designStyles";
import { TextField } from "@/core/views/controls/TextField";
import { useNewPassword } from "@/screens/auth/password/useNewPassword";
import { useTranslation } from "@/texts";

import { FormDialog } from "./FormDialog";

type PasswordModalProps = {
  isBusy?: boolean;
  onClose: () => void;
  /** Gets the new password as it was typed. */
  onSubmit: (password: string) => void;
  title?: string;
  submitText?: string;
};

/** Asks for a new password, twice. Every opening starts empty. */
export const PasswordModal = ({ isOpen, ...dialog }: PasswordModalProps & { isOpen: boolean }) =>
  isOpen && <OpenPasswordModal {...dialog} />;

function OpenPasswordModal({ isBusy, onClose, onSubmit, title, submitText }: PasswordModalProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const [password, setPassword] = useState("");
  const [confirmPassword, setConfirmPassword] = useState("");
  const { field, check } = useNewPassword({ password, confirmPassword }, "profile.accountSecurity.passwordRequired");
  return (
    <FormDialog
      title={title ?? t("auth.newPasswordPlaceholder")}
      subtitle={t("auth.passwordRuleHint")}
      submitText={submitText ?? t("common.submit")}
      isBusy={isBusy}
      onSubmit={() => check() && onSubmit(password)}
      onClose={onClose}
    >
      <TextField {...field("password")} placeholder={t("auth.passwordPlaceholder")} onChangeText={setPassword} />
      <TextField
        {...field("confirmPassword")}
        style={styles.confirmation}
        placeholder={t("auth.confirmPasswordPlaceholder")}
        onChangeText={setConfirmPassword}
      />
    </FormDialog>
  );
}

const useStyles = designStyles({ confirmation: { marginTop: 24 } });
