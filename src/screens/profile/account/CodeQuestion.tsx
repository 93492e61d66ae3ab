import { useEffect, useEffectEvent, useState } from "react";

import { isEmailAddress } from "@/core/isEmailAddress";
import type { Code } from "@/screens/auth/code/createCodes";
import { VerifyCodeHelpDialog } from "@/screens/auth/code/VerifyCodeHelpDialog";

import { maskAccount } from "./identifiers";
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
  const [isSent, setIsSent] = useState(code.isSent);
  const [isHelpOpen, setIsHelpOpen] = useState(false);
  const { account } = code;

  const send = () => code.send().then(() => setIsSent(code.isSent()));
  const begin = useEffectEvent(send);
  useEffect(() => void begin(), [code]);
  return (
    <>
      <VerificationCodeModal
        isOpen
        phone={account}
        phoneMasked={isMasked}
        isSent={isSent}
        onResend={send}
        onHelp={() => setIsHelpOpen(true)}
        {...answers}
      />
      <VerifyCodeHelpDialog
        isOpen={isHelpOpen}
        account={isMasked ? maskAccount(account) : account}
        accountMode={isEmailAddress(account) ? "email" : "phone"}
        onClose={() => setIsHelpOpen(false)}
      />
    </>
  );
}
