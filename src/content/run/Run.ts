import type { Step } from "@/core/flow";
import { toastApi } from "@/core/overlays/toastApi";
import type { Hold } from "@/robot-controls/hand/hold";
import { isSuccess, reasonOf, type Reply } from "@/robot-link";
import { i18n, type TextIn, type TextKey } from "@/texts";

import { failed, type FailureCode, type Outcome, resolveFailureFromError } from "./usageEvents";

/** One of the runner's texts. */
export type Word = TextIn<"common.runner">;

/** The steps of a run, which end with what there is to tell; or what is missing for it. */
export type Plan = Word | ((step: Step, hold: Hold) => Promise<Word>);

export const textOf = (word: Word) => i18n.t(`common.runner.${word}`);
export const tell = {
  success: (word: Word) => toastApi.success(textOf(word)),
  info: (word: Word) => toastApi.info(textOf(word)),
  error: (word: Word) => toastApi.error(textOf(word)),
};

/** Its message is ready to show. */
export class RunFailure extends Error {
  constructor(
    message: string,
    readonly outcome: Outcome,
  ) {
    super(message);
  }
}
/** The robot has not done it; `reason` is its own text. */
export const failure = (word: Word, code: FailureCode = "execution_error", reason = textOf(word)) =>
  new RunFailure(reason, failed(code));
/** What the robot refuses ends the run, for its own reason if it gives one. */
export async function demandSuccess(asked: Promise<Reply>, refused: TextKey) {
  const { data } = await asked;
  if (!isSuccess(data)) throw new RunFailure(reasonOf(data) ?? i18n.t(refused), failed("command_rejected"));
}
export const outcomeOf = (error: unknown) =>
  error instanceof RunFailure ? error.outcome : resolveFailureFromError(error);

/** As long as a performance may take, in milliseconds. */
export const NO_LIMIT = 10_000_000;

/** The robot would take one with a comma for two. */
export const isActionName = (name: string) => name !== "" && !name.includes(",");
