import { Text } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { MainButton } from "@/core/views/controls/MainButton";
import { useTranslation } from "@/texts";

import { useNewPassword } from "../password/useNewPassword";
import { SignInColumn, type SignInStepProps } from "./SignInColumn";

/** Sets the password of a new account, or replaces a forgotten one. */
export function SetPasswordStep({ state, signIn }: SignInStepProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const { fields, check } = useNewPassword({
    entries: state,
    onChange: signIn.edit,
    placeholder: "common.account.newPasswordPlaceholder",
  });
  return (
    <SignInColumn title={t("auth.setPasswordTitle")}>
      <Text style={styles.rule}>{t("common.account.passwordRuleHint")}</Text>
      {fields}
      <MainButton
        style={styles.next}
        label={t(state.step === "SET_PASSWORD" ? "auth.login" : "common.submit")}
        isBusy={state.isBusy}
        onPress={() => check() && signIn.next()}
      />
    </SignInColumn>
  );
}

const useStyles = designStyles({
  rule: { marginTop: 28, marginBottom: 12, fontSize: 14, lineHeight: 24, fontWeight: "500", color: colors.muted },
  next: { marginTop: 24 },
});
