import { useEffect, useEffectEvent, useState } from "react";

import { isEmailAddress } from "@/core/isEmailAddress";
import { VerifyCodeHelpDialog } from "@/screens/auth/code/VerifyCodeHelpDialog";

import type { Code } from "./createCode";
import { VerificationCodeModal } from "./VerificationCodeModal";

/** How a dialog hands over what was typed. */
export type Answers = {
  /** What was submitted is being used. */
  isBusy: boolean;
  onSubmit: (text: string) => void;
  onClose: () => void;
};

/** Sends a code when it opens, and takes it. */
export function CodeQuestion({ code, isMasked, ...answers }: Answers & { code: Code; isMasked: boolean }) {
  const [isSent, setIsSent] = useState(false);
  const [isHelpOpen, setIsHelpOpen] = useState(false);
  const { identifier } = code;

  const send = () => code.send().then((isSentNow) => setIsSent((isSent) => isSent || isSentNow));
  const begin = useEffectEvent(send);
  useEffect(() => void begin(), [code]);
  return (
    <>
      <VerificationCodeModal
        isOpen
        phone={identifier}
        phoneMasked={isMasked}
        isSent={isSent}
        onResend={send}
        onHelp={() => setIsHelpOpen(true)}
        {...answers}
      />
      <VerifyCodeHelpDialog
        isOpen={isHelpOpen}
        account={identifier}
        accountMode={isEmailAddress(identifier) ? "email" : "phone"}
        onClose={() => setIsHelpOpen(false)}
      />
    </>
  );
}
