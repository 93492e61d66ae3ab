import { isSuccess, reasonOf, type Reply } from "@/robot-link";
import { i18n, type TextIn, type TextKey } from "@/texts";

import { failedWith, type FailureCode, type Outcome, resolveFailureFromError } from "./usageEvents";

/** The key of a text about runs. */
export type RunTextKey = TextIn<"common.runner">;

export const runText = (word: RunTextKey) => i18n.t(`common.runner.${word}`);

/** An error whose message can be shown to the user. */
export class RunFailure extends Error {
  constructor(
    message: string,
    readonly outcome: Outcome,
  ) {
    super(message);
  }
}

/** The error for a run that has failed. `reason` is the robot's own explanation, if there is one. */
export const createRunFailure = (word: RunTextKey, code: FailureCode = "execution_error", reason = runText(word)) =>
  new RunFailure(reason, failedWith(code));

/** Ends the run if the robot refuses a command. The user sees the robot's own reason, or `refused`. */
export async function requireRunSuccess(asked: Promise<Reply>, refused: TextKey) {
  const { data } = await asked;
  if (!isSuccess(data)) throw new RunFailure(reasonOf(data) ?? i18n.t(refused), failedWith("command_rejected"));
}

/** How a run that has ended with this error counts in the statistics. */
export const outcomeOf = (error: unknown) =>
  error instanceof RunFailure ? error.outcome : resolveFailureFromError(error);
