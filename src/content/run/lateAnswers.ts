import type { Step } from "@/core/flow";
import type { Reply, RobotMessage } from "@/robot-link";
import { link } from "@/robot-link/link";

type Debt = { isAnswer: (message: RobotMessage) => boolean; close: (answer: RobotMessage) => void };

/** What the last run still has to send, although it is over. */
let debt: Debt | undefined;

link.subscribeMessage((message) => {
  if (!debt?.isAnswer(message)) return;
  const { close } = debt;
  debt = undefined;
  close(message);
});

/** A new run begins: nothing of the last one may reach it. */
export const forgetLateAnswers = () => void (debt = undefined);

/**
 * Waits for an answer, and sends what closes the run behind it. That follows also when the run has ended meanwhile, by
 * an exit or a lost link, and its answer comes late.
 */
export async function closeAfter<Data>(step: Step, answer: Promise<Reply<Data>>, { isAnswer, close }: Debt) {
  const mine: Debt = { isAnswer, close };
  debt = mine;
  const reply = await step(answer);
  if (debt === mine) debt = undefined;
  close(reply as RobotMessage);
  return reply;
}
