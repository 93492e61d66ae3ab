import type { Step } from "@/core/flow";
import { toastApi } from "@/core/overlays/toastApi";
import { until } from "@/core/until";
import { type robotApi, useRobotStore } from "@/robot-link";
import { i18n, type TextKey } from "@/texts";

import { failed, type FailureCode, type Outcome, resolveFailureFromError } from "./usageEvents";

/** A run that is going on, for the sequence of steps that it consists of. */
export type Run = {
  /** Commands that end with the run. */
  robot: ReturnType<typeof robotApi.until>;
  /** The robot has done it, whatever follows. */
  succeed(): void;
  /**
   * To be waited for before the command that sets the robot moving, when something else came first: by then a slide on
   * the cover has ended the run, also one that the robot did not obey.
   */
  mayBegin(): Promise<void>;
  /** For what sets the robot on its feet again, also after the run: it must never do so to one that was stopped. */
  unlessStopped<Answer>(command: () => Promise<Answer>): Promise<Answer | true>;
  /** What the robot must do at last, however the run ends. */
  atLast(work: () => Promise<unknown>): void;
};

type WordOf<Key> = Key extends `console.dance.runner.${infer Word}` ? Word : never;
/** One of the runner's texts. */
export type Word = WordOf<TextKey>;

/** The steps of a run, which end with what there is to tell; or what is missing for it. */
export type Plan = Word | ((step: Step, run: Run) => Promise<Word>);

export const textOf = (word: Word) => i18n.t(`console.dance.runner.${word}`);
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
export const outcomeOf = (error: unknown) =>
  error instanceof RunFailure ? error.outcome : resolveFailureFromError(error);

export const robotNow = () => useRobotStore.getState().robot;

/** Waits for the link, if that is down. Tells whether the same robot is at its other end, and not one in its place. */
export async function isBack(accid: string) {
  await until(useRobotStore, ({ robot }) => robot.isConnected && robot.accid !== "");
  return robotNow().accid === accid;
}

/** As long as a performance may take, in milliseconds. */
export const NO_LIMIT = 10_000_000;

/** Robots may leave the result out when all went well. */
export const isAccepted = ({ result }: { result?: unknown }) => !result || result === "success";

/** The robot would take one with a comma for two. */
export const isActionName = (name: string) => name !== "" && !name.includes(",");
