import { useRef, useState } from "react";

import { ConfirmDialog, type ConfirmDialogProps } from "./ConfirmDialog";

export type Confirmation = Omit<ConfirmDialogProps, "isOpen" | "onCancel" | "onConfirm" | "onClose"> & {
  /** Adds a close button, for dialogs where "no" also does something. */
  canClose?: boolean;
};
export type Confirm = ReturnType<typeof useConfirm>["confirm"];
/** `undefined`: the dialog was closed without an answer. */
type Answer = boolean | undefined;

/**
 * Asks the user to confirm something, and waits for the answer: `if (!(await step(confirm({ … })))) return;`. The
 * screen renders `confirmDialog`.
 */
export function useConfirm() {
  const [asked, setAsked] = useState<Confirmation & { id: number; answer: (answer?: boolean) => void }>();
  const latest = useRef({ id: 0, dismiss() {} });

  const confirm = (options: Confirmation) =>
    new Promise<Answer>((resolve) => {
      // Two fingers can open two dialogs at once. Only the second one is visible, so the first ends without an
      // answer.
      latest.current.dismiss();
      const id = latest.current.id + 1;
      latest.current = { id, dismiss: () => resolve(undefined) };
      const answer = (isConfirmed?: boolean) => {
        // A second finger may press the same button again when the next dialog is already open. That dialog must stay
        // open.
        setAsked((now) => (now?.id === id ? undefined : now));
        resolve(isConfirmed);
      };
      setAsked({ ...options, id, answer });
    });
  const confirmDialog = asked && (
    <ConfirmDialog
      // A new key for every dialog: for a moment, its buttons ignore presses, as in any new dialog.
      key={asked.id}
      {...asked}
      isOpen
      onCancel={() => asked.answer(false)}
      onConfirm={() => asked.answer(true)}
      onClose={asked.canClose ? () => asked.answer() : undefined}
    />
  );
  return { confirm, confirmDialog };
}
