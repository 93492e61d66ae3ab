import { type ReactNode, useState } from "react";

import { type Step, useFlow } from "@/core/flow";
import { isEmailAddress } from "@/core/isEmailAddress";
import { VerifyCodeHelpDialog } from "@/screens/auth/code/VerifyCodeHelpDialog";

import type { Code } from "./createCode";
import { VerificationCodeModal } from "./VerificationCodeModal";

type Dialog = (answers: { onSubmit: (text: string) => void; onClose: () => void }) => ReactNode;
type Use<Result> = (text: string, step: Step) => Promise<Result>;

/**
 * Lets a flow ask for something to be typed and wait for it. A dialog stays open until `use` has succeeded with what
 * was typed; once it is closed, neither `use` nor the flow goes on. The screen draws `question`.
 */
export function useAccountQuestion() {
  const [dialog, setDialog] = useState<ReactNode>();
  const [helpFor, setHelpFor] = useState<string>();
  const trying = useFlow((step, attempt: (step: Step) => Promise<void>) => attempt(step));
  const close = () => {
    trying.stop();
    setDialog(undefined);
  };

  const ask = <Result,>(draw: Dialog, use: Use<Result>) =>
    new Promise<Result>((resolve) => {
      let isTrying = false;
      const onSubmit = (text: string) => {
        // A second press must not do it twice.
        if (isTrying) return;
        isTrying = true;
        trying.run(async (step) => {
          step.atEnd(() => (isTrying = false));
          const result = await step(use(text, step));
          setDialog(undefined);
          resolve(result);
        });
      };
      setDialog(draw({ onSubmit, onClose: close }));
    });

  /** Sends the code and gives its proof to `use`. */
  const askCode = <Result,>(code: Code, use: (proof: string) => Promise<Result>, isMasked = true) => {
    void code.send();
    const { identifier, send, prove } = code;
    const onHelp = () => setHelpFor(identifier);
    return ask(
      (answers) => (
        <VerificationCodeModal
          isOpen
          phone={identifier}
          phoneMasked={isMasked}
          onResend={send}
          onHelp={onHelp}
          {...answers}
        />
      ),
      async (digits, step) => use(await step(prove(digits))),
    );
  };
  const question = (
    <>
      {dialog}
      <VerifyCodeHelpDialog
        isOpen={helpFor !== undefined}
        account={helpFor ?? ""}
        accountMode={isEmailAddress(helpFor ?? "") ? "email" : "phone"}
        onClose={() => setHelpFor(undefined)}
      />
    </>
  );
  return { question, ask, askCode };
}
