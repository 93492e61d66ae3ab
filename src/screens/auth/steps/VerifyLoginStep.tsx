import { Text } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { MainButton } from "@/core/views/controls/MainButton";
import { useTranslation } from "@/texts";

import { CODE_LENGTH } from "../code/enterDigits";
import { formatAccount } from "../code/formatPhoneDisplay";
import { useSentCode } from "../code/useSentCode";
import { VerificationCodeCells } from "../code/VerificationCodeCells";
import { accountOf } from "../signInState";
import { SignInColumn, type SignInStepProps } from "./SignInColumn";

/** Sends a code whenever this step opens, and lets the user enter the code. */
export function VerifyLoginStep({ state, signIn }: SignInStepProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const { verifyCode } = state;
  const { sentTo, links } = useSentCode({ send: signIn.sendCode, account: formatAccount(accountOf(state)) });
  return (
    <SignInColumn title={t("common.account.verifyTitle")}>
      <Text style={styles.sentTo}>{sentTo}</Text>
      <VerificationCodeCells
        digits={[...verifyCode]}
        onChange={(digits) => signIn.edit({ verifyCode: digits.join("") })}
      />
      <MainButton
        style={styles.next}
        label={t(state.step === "FORGOT_PASSWORD" ? "auth.next" : "auth.login")}
        disabled={verifyCode.length !== CODE_LENGTH}
        isBusy={state.isBusy}
        onPress={signIn.next}
      />
      {links}
    </SignInColumn>
  );
}

const useStyles = designStyles({
  sentTo: {
    marginTop: 28,
    marginBottom: 24,
    fontSize: 16,
    lineHeight: 24,
    fontWeight: "500",
    color: colors.muted,
  },
  next: { marginVertical: 24 },
});
