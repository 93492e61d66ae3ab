import { Text } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { MainButton } from "@/core/views/controls/MainButton";
import { TextField } from "@/core/views/controls/TextField";
import { useTranslation } from "@/texts";

import { useNewPassword } from "../password/useNewPassword";
import { StepColumn, type StepProps } from "./StepView";

/** The password of a new account, or a new one for a forgotten one. */
export function SetPasswordStep({ state, signIn }: StepProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const { field, check } = useNewPassword(state, "auth.newPasswordPlaceholder");
  return (
    <StepColumn title={t("auth.setPasswordTitle")}>
      <Text style={styles.rule}>{t("auth.passwordRuleHint")}</Text>
      <TextField
        {...field("password")}
        placeholder={t("auth.newPasswordPlaceholder")}
        onChangeText={(password) => signIn.edit({ password })}
      />
      <TextField
        {...field("confirmPassword")}
        style={styles.repetition}
        placeholder={t("auth.confirmPasswordPlaceholder")}
        onChangeText={(confirmPassword) => signIn.edit({ confirmPassword })}
      />
      <MainButton
        label={t(state.step === "SET_PASSWORD" ? "auth.login" : "common.submit")}
        isBusy={state.isBusy}
        onPress={() => check() && signIn.next()}
      />
    </StepColumn>
  );
}

const useStyles = designStyles({
  rule: { marginTop: 28, marginBottom: 12, fontSize: 14, lineHeight: 24, fontWeight: "500", color: colors.muted },
  repetition: { marginVertical: 24 },
});
