import { useEffectEvent, useLayoutEffect, useState } from "react";
import { Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { pause, useFlow } from "@/core/flow";
import { MainButton } from "@/core/views/controls/MainButton";
import { useTranslation } from "@/texts";

import { CODE_LENGTH } from "../code/enterDigits";
import { formatAccount } from "../code/formatPhoneDisplay";
import { VerificationCodeCells } from "../code/VerificationCodeCells";
import { VerifyCodeHelpDialog } from "../code/VerifyCodeHelpDialog";
import { accountOf } from "../signInState";
import { LinkButton } from "./LinkButton";
import { StepColumn, type StepProps } from "./StepView";

/** Seconds until another code may be asked for. */
const WAIT = 60;
const sentPrefixes = { phone: "auth.smsSentPrefix", email: "auth.emailSentPrefix" } as const;

/** Sends a code each time it is shown, and takes it. */
export function VerifyLoginStep({ state, signIn }: StepProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const [isHelping, setIsHelping] = useState(false);
  const [secondsLeft, setSecondsLeft] = useState(0);
  const [code] = useState(signIn.code);
  const [isSent, setIsSent] = useState(code.isSent);
  const sending = useFlow(async (step) => {
    setSecondsLeft(0);
    if (!(await step(code.send(state.captchaToken)))) return;
    setIsSent(true);
    for (let seconds = WAIT; seconds > 0; seconds--) {
      setSecondsLeft(seconds);
      await step(pause(1_000));
    }
  });
  const begin = useEffectEvent(() => sending.run());
  useLayoutEffect(() => begin(), []);

  const { accountMode, verifyCode } = state;
  const account = accountOf(state);
  const wait = secondsLeft ? t("auth.resendIn", { seconds: secondsLeft }) : t("auth.codeSending");
  return (
    <StepColumn title={t("auth.verifyTitle")}>
      <Text style={styles.sentTo}>
        {isSent && `${t(sentPrefixes[accountMode])} ${formatAccount(account, accountMode)}`}
      </Text>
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
      <View style={styles.ways}>
        <LinkButton
          label={sending.isRunning ? wait : t("auth.resend")}
          disabled={sending.isRunning}
          onPress={sending.run}
        />
        <LinkButton label={t("auth.verifyHelp")} onPress={() => setIsHelping(true)} />
      </View>
      <VerifyCodeHelpDialog
        isOpen={isHelping}
        account={account}
        accountMode={accountMode}
        onClose={() => setIsHelping(false)}
      />
    </StepColumn>
  );
}

const useStyles = designStyles({
  sentTo: {
    minHeight: 24,
    marginTop: 28,
    marginBottom: 24,
    fontSize: 16,
    lineHeight: 24,
    fontWeight: "500",
    color: colors.muted,
  },
  next: { marginVertical: 24 },
  ways: { flexDirection: "row", justifyContent: "space-between" },
});
