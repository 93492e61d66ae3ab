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
  /** It stops the robot: the user hears of it also on another screen, and when the link is lost. */
  isStop?: boolean;
  /** Whether the robot does it, by its own account: then its silence is no failure. */
  isSeen?: () => boolean;
  /** For what takes the robot longer. */
  silenceMs?: number;
};

/** For what the user tells the robot. An answer counts however late it comes, unless a newer command was answered before. */
export function createCommands(run: RouteRunStore) {
  let sent = 0;
  let answered = 0;
  async function command(reply: Promise<Reply>, outcomes: Outcomes) {
    const { onDone, onRefused, isStop = false, isSeen = () => false, silenceMs = SILENCE_MS } = outcomes;
    const order = ++sent;
    let isTold = false;
    const tellFailure = () => {
      if (isTold || order < answered || (!isStop && !run.isFollowed())) return;
      isTold = true;
      run.trouble("command");
      run.tip("executionFailed");
    };
    const silence = setTimeout(() => isSeen() || tellFailure(), silenceMs);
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
  }
  return {
    command,
    /** The robot has answered something newer: what it still says to these commands is past. */
    overtake: () => void (answered = ++sent),
  };
}
export type Commands = ReturnType<typeof createCommands>;
