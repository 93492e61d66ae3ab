import { type ReactNode, useState } from "react";

import { type Step, useFlow } from "@/core/flow";
import type { CodePurpose } from "@/screens/auth/authApi";
import { createCodeVerification } from "@/screens/auth/code/createCodeVerification";

import type { AccountFormProps } from "./FormDialog";
import { VerificationCodeModal } from "./VerificationCodeModal";

type OpenDialog = { draw: (form: AccountFormProps) => ReactNode; onSubmit: (text: string) => void };
type Use<Result> = (text: string, step: Step) => Promise<Result>;

/**
 * Lets a flow open a dialog and wait for the text that the user types. The dialog stays open until `use` has succeeded
 * with this text. If the user closes the dialog, `use` ends, and the flow does not continue. The screen has to render
 * `accountDialog`.
 */
export function useAccountDialog() {
  const [code] = useState(createCodeVerification);
  const [asked, setAsked] = useState<OpenDialog>();
  const trying = useFlow((step, attempt: (step: Step) => Promise<void>) => attempt(step));
  const onClose = () => {
    trying.stop();
    setAsked(undefined);
  };

  const open = <Result,>(draw: OpenDialog["draw"], use: Use<Result>) =>
    new Promise<Result>((resolve) => {
      const onSubmit = (text: string) =>
        trying.run(async (step) => {
          const result = await step(use(text, step));
          setAsked(undefined);
          resolve(result);
        });
      setAsked({ draw, onSubmit });
    });

  /** Sends a code to the account, and calls `use` with the proof that the user has received it. */
  function openCode<Result>(
    account: string,
    purpose: CodePurpose,
    use: (proof: string) => Promise<Result>,
    { phoneMasked = true } = {},
  ) {
    const send = () => code.send({ account, purpose });
    return open(
      (form) => <VerificationCodeModal account={account} phoneMasked={phoneMasked} onSend={send} {...form} />,
      async (digits, step) => use(await step(code.prove(digits))),
    );
  }

  const accountDialog = asked?.draw({ isBusy: trying.isRunning, onSubmit: asked.onSubmit, onClose });
  return { accountDialog, open, openCode };
}
