import type { Step } from "@/core/flow";
import { RequestError } from "@/core/http/request";
import { toastApi } from "@/core/overlays/toastApi";
import type { robotApi } from "@/robot-link";
import { ResponseTimeoutError } from "@/robot-link/robotMessage";
import { i18n, type TextKey } from "@/texts";

import type { WorkItem } from "../works/WorkItem";
import { type Outcome, resolveFailureFromError } from "./usageEvents";

/** A run that is going on, for the steps that it consists of. */
export type Run = {
  work: WorkItem;
  /** Commands that end with the run. */
  robot: ReturnType<typeof robotApi.until>;
  /** How it went, for the usage events; only the first word counts. */
  record: (outcome: Outcome) => void;
  /** Has the robot walk again, unless it was stopped. */
  walkAgain: () => Promise<unknown>;
  /** Copies files to the robot. The next run waits for the end of that. */
  copy: <Result>(copying: Promise<Result>) => Promise<Result>;
  /** What the robot must still do after the run; the next one waits for it, too. */
  closing: <Result>(work: Promise<Result>) => Promise<Result>;
};

type WordOf<Key> = Key extends `console.dance.runner.${infer Word}` ? Word : never;
/** The runner's texts. */
type Word = WordOf<TextKey>;

export const textOf = (word: Word) => i18n.t(`console.dance.runner.${word}`);
export const tell = {
  success: (word: Word) => toastApi.success(textOf(word)),
  info: (word: Word) => toastApi.info(textOf(word)),
  error: (word: Word) => toastApi.error(textOf(word)),
};

/** What there is to do, or what is missing for it. */
export type Plan = Word | ((step: Step, run: Run) => Promise<void>);

/** Robots may take as long as a performance does. */
export const NO_LIMIT = 10_000_000;

/** A text that the robot gave as its reason. */
export const reasonIn = ({ message, msg, error }: { message?: unknown; msg?: unknown; error?: unknown }) =>
  [message, msg, error].find((reason): reason is string => typeof reason === "string" && reason !== "");

/** What the user is told of a failed step. The link's own words are for the log. */
export function failureText(error: unknown, otherwise: Word) {
  const isOwnWords = !(error instanceof RequestError) && !(error instanceof ResponseTimeoutError);
  if (isOwnWords && resolveFailureFromError(error).failureCode !== "execution_error") {
    return textOf("robotCommunicationFailed");
  }
  return (error instanceof Error && error.message) || textOf(otherwise);
}
