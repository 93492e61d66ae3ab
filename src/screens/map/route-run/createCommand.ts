import type { Reply } from "@/robot-link";

import { Refusal, succeed } from "../answers";
import type { RouteRunStore } from "./routeRunStore";

/** By then, the user wants to hear something. */
const SILENCE_MS = 5_000;
/** So long the answer counts all the same. */
export const LATE_MS = 600_000;

type Outcomes = {
  onDone: () => void;
  /** Not called for silence, which says nothing about what the robot does. */
  onRefused?: () => void;
  /** It stops the robot: the user hears of it also on another screen. */
  isStop?: boolean;
};

/** For what the user tells the robot. An answer counts however late it comes, unless a newer command was answered before. */
export function createCommand(run: RouteRunStore) {
  let sent = 0;
  let answered = 0;
  return async function command(reply: Promise<Reply>, { onDone, onRefused, isStop = false }: Outcomes) {
    const order = ++sent;
    let isTold = false;
    const tellFailure = () => {
      if (isTold || order < answered || (!isStop && run.visit.signal.aborted)) return;
      isTold = true;
      run.trouble("command");
      run.tip("executionFailed");
    };
    const silence = setTimeout(tellFailure, SILENCE_MS);
    try {
      await succeed(reply);
      if (order < answered) return;
      answered = order;
      run.mend("command");
      onDone();
    } catch (error) {
      tellFailure();
      if (error instanceof Refusal && order > answered) onRefused?.();
    } finally {
      clearTimeout(silence);
    }
  };
}
export type Command = ReturnType<typeof createCommand>;
