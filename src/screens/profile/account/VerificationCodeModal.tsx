import { useEffect, useEffectEvent, useRef, useState } from "react";
import { Text, type TextInput, View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { pause, useFlow } from "@/core/flow";
import { isEmailAddress } from "@/core/isEmailAddress";
import { CODE_LENGTH } from "@/screens/auth/code/enterDigits";
import { VerificationCodeCells } from "@/screens/auth/code/VerificationCodeCells";
import { LinkButton } from "@/screens/auth/steps/LinkButton";
import { useTranslation } from "@/texts";

import { FormDialog } from "./FormDialog";
import { maskAccount } from "./identifiers";

type VerificationCodeModalProps = {
  onClose: () => void;
  /** The phone number or e-mail address that the code was sent to. */
  phone?: string;
  phoneMasked?: boolean;
  /** Until then, the dialog names the address only. */
  isSent?: boolean;
  isBusy?: boolean;
  onSubmit: (code: string) => void;
  /** Sends another code. When it fails, the next one may be asked for at once. */
  onResend?: () => Promise<void>;
  /** Without it the help text is only a heading. */
  onHelp?: () => void;
  resendCooldownSeconds?: number;
  title?: string;
  verifyText?: string;
  helpText?: string;
};

/** Takes a code; whoever opens it sends and checks that code. Every opening starts empty. */
export const VerificationCodeModal = ({ isOpen, ...dialog }: VerificationCodeModalProps & { isOpen: boolean }) =>
  isOpen && <OpenVerificationCodeModal {...dialog} />;

function OpenVerificationCodeModal({
  onClose,
  phone = "",
  phoneMasked = true,
  isSent = true,
  isBusy,
  onSubmit,
  onResend,
  onHelp,
  resendCooldownSeconds = 60,
  title,
  verifyText,
  helpText,
}: VerificationCodeModalProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const [digits, setDigits] = useState<string[]>([]);
  const code = digits.join("");
  const isEmail = isEmailAddress(phone);
  const sentTo = isSent ? `${t(isEmail ? "auth.emailSentPrefix" : "auth.smsSentPrefix")} ` : "";
  const ending = isEmail ? "Email" : "";

  const [secondsLeft, setSecondsLeft] = useState(resendCooldownSeconds);
  const waiting = useFlow(async (step, sent?: Promise<void>) => {
    await step(sent);
    for (let seconds = resendCooldownSeconds; seconds >= 0; seconds--) {
      setSecondsLeft(seconds);
      if (seconds > 0) await step(pause(1_000));
    }
  });
  const cells = useRef<(TextInput | null)[]>([]);
  const begin = useEffectEvent(() => {
    waiting.run();
    const focusing = setTimeout(() => cells.current[0]?.focus(), 100);
    return () => clearTimeout(focusing);
  });
  useEffect(() => begin(), []);

  return (
    <FormDialog
      title={title ?? t("auth.verifyTitle")}
      subtitle={phone && `${sentTo}${phoneMasked ? maskAccount(phone) : phone}`}
      submitText={verifyText ?? t("common.submit")}
      canSubmit={code.length === CODE_LENGTH}
      isBusy={isBusy}
      onSubmit={() => onSubmit(code)}
      onClose={onClose}
    >
      <VerificationCodeCells variant="modal" digits={digits} onChange={setDigits} inputRefs={cells} />
      <View style={styles.row}>
        <LinkButton isLarge label={helpText ?? t("auth.verifyHelp")} disabled={!onHelp} onPress={() => onHelp?.()} />
        <LinkButton
          isLarge
          label={secondsLeft > 0 ? t("auth.resendIn", { seconds: secondsLeft }) : t("auth.resend")}
          disabled={waiting.isRunning}
          onPress={() => onResend && waiting.run(onResend())}
        />
      </View>
      <Text style={styles.hints}>
        {t(`profile.accountSecurity.codeHelpLine1${ending}`)}
        {"\n"}
        {t(`profile.accountSecurity.codeHelpLine2${ending}`)}
      </Text>
    </FormDialog>
  );
}

const useStyles = designStyles({
  row: { flexDirection: "row", justifyContent: "space-between", gap: 24, marginTop: 24, marginBottom: 12 },
  hints: {
    padding: 12,
    borderRadius: 12,
    fontSize: 14,
    lineHeight: 20,
    color: colors.body,
    backgroundColor: colors.well,
  },
});
