import { useEffectEvent, useLayoutEffect, useState } from "react";
import { View } from "react-native";

import { designStyles } from "@/core/design/designStyles";
import { pause, useFlow } from "@/core/flow";
import { isEmailAddress } from "@/core/isEmailAddress";
import { LinkButton } from "@/core/views/controls/LinkButton";
import { useTranslation } from "@/texts";

import { VerifyCodeHelpDialog } from "./VerifyCodeHelpDialog";

/** How long the user has to wait before requesting another code. */
const WAIT_SECONDS = 60;

type Options = {
  /** Resolves to whether a code was sent. */
  send: () => Promise<boolean>;
  /** The account as it may be shown on the screen. */
  account: string;
  isInDialog?: boolean;
};

/**
 * Sends a code when its form is shown. `sentTo` says where the code was sent. `links` are for users who have not
 * received a code: one requests another code, and one opens the help.
 */
export function useSentCode({ send, account, isInDialog }: Options) {
  const styles = useStyles();
  const { t } = useTranslation();
  const [isHelping, setIsHelping] = useState(false);
  const [isSent, setIsSent] = useState(false);
  const [secondsLeft, setSecondsLeft] = useState(0);
  const sending = useFlow(async (step) => {
    setSecondsLeft(0);
    const sent = send().then((wasSent) => {
      if (wasSent) setIsSent(true);
      return wasSent;
    });
    // In a dialog, the countdown starts at once, even if the code could not be sent.
    if (!isInDialog && !(await step(sent))) return;
    for (let seconds = WAIT_SECONDS; seconds > 0; seconds--) {
      setSecondsLeft(seconds);
      await step(pause(1_000));
    }
  });
  const begin = useEffectEvent(() => sending.run());
  useLayoutEffect(() => begin(), []);

  const prefix = isSent ? `${t(isEmailAddress(account) ? "auth.emailSentPrefix" : "auth.smsSentPrefix")} ` : "";
  const wait = secondsLeft ? t("auth.resendIn", { seconds: secondsLeft }) : t("auth.codeSending");
  const links = (
    <View style={[styles.links, isInDialog && styles.dialogLinks]}>
      <LinkButton
        isLarge={isInDialog}
        label={sending.isRunning ? wait : t("auth.resend")}
        disabled={sending.isRunning}
        onPress={sending.run}
      />
      <LinkButton isLarge={isInDialog} label={t("auth.verifyHelp")} onPress={() => setIsHelping(true)} />
      <VerifyCodeHelpDialog isOpen={isHelping} account={account} onClose={() => setIsHelping(false)} />
    </View>
  );
  return { sentTo: prefix + account, links };
}

const useStyles = designStyles({
  links: { flexDirection: "row", justifyContent: "space-between" },
  dialogLinks: { flexDirection: "row-reverse", marginTop: 24, marginBottom: 12 },
});
