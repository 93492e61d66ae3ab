import { create } from "zustand";

import { until } from "@/core/until";
import { onAppLeft } from "@/platform/onAppLeft";
import { isAccepted, useRobotStore } from "@/robot-link";
import { link } from "@/robot-link/link";
import { createRobotApi, type Moves } from "@/robot-link/robotApi";
import type { Reply, RobotMessage } from "@/robot-link/robotMessage";

import { useStops } from "../stop/stops";
import { rememberMode } from "./modesLeft";
import { leaveModes } from "./leaveModes";
import { type Entry, isImitating, type Mode, modes } from "./modes";
import { followOrder, REPORT_MS, whileHeard } from "./orders";

/**
 * "limp": the robot was stopped without the app. "lost": it is out of reach, or another one. "taken": somebody else
 * moves it now. "left": the user has turned away before it had begun. "over": the job has ended by itself.
 */
export type Ending = "stop" | "limp" | "exit" | "lost" | "taken" | "left" | "over";

export type Job = {
  /** Without the link nobody could tell how it goes. */
  endsWithLink?: boolean;
  /** Once the robot was asked to begin, the flow goes on without the hold: to see what becomes of that. */
  isFollowed?: boolean;
  /** The robot does it already: sent off by somebody else, or before the app was started. */
  hasBegun?: boolean;
  /** Whether it only waits by now. Then pads may drive the robot, and give it back. */
  isWaiting?(): boolean;
  /** `isAsked`: the robot has begun, or may still begin. */
  onEnd?(ending: Ending, isAsked: boolean): void;
};

export type Hold = {
  /** The commands that can set the robot moving. None goes out once the hold has ended. */
  robot: Moves;
  /** The same, for the one that leads the robot into a mode: it is led out again, however the hold ends. */
  into(mode: Mode): Moves;
  /** Leads the robot out of its modes, as the last of a job that went well. */
  leaveModes(): Promise<Reply | undefined>;
  /** "Running on Robot" covers the app until the hold ends. */
  cover(): void;
  /** Whether a stop has ended it; the answer to one that is out is waited for. */
  isStopped(): Promise<boolean>;
  end(ending: Ending): void;
};
type Held = Hold & { isWaiting(): boolean };

/** Who moves the robot now. */
export const useHand = create<Hand>(() => ({}));
type Hand = { hold?: Held; covered?: Hold };
/** The hold under the cover, if there is one. */
export const runOf = ({ hold, covered }: Hand) => (hold === covered ? hold : undefined);

/** These only get the robot ready: whoever leaves then, wants nothing to begin. */
const readying = ["request_set_walk_mode", "request_set_motion_engine", "request_enter_teaching"];
/** These are answered when the robot begins, all others when it is done. */
const starting = ["request_workflow_run", "request_workflow_task_run"];
const robotNow = () => useRobotStore.getState().robot;
const isSliding = () => useStops.getState().unanswered > 0;

/** Ends the last hold at once, or borrows the robot from it. */
export function seize(job: Job, stop: () => void, lender?: Held) {
  const { endsWithLink = false, isFollowed = false, isWaiting = () => false, onEnd = () => {} } = job;
  if (!lender) useHand.getState().hold?.end("taken");
  const { accid } = robotNow();
  let entries: Entry[] = [];
  let ended: Ending | undefined;
  let { hasBegun = false } = job;
  let isAsked = hasBegun;
  const isHeld = () => useHand.getState().hold === hold;
  const isOther = () => !!accid && !!robotNow().accid && robotNow().accid !== accid;

  const ends = [
    onAppLeft(() => hold.end("left")),
    useStops.subscribe(({ unanswered, done }, before) => {
      if (done > before.done) hold.end("stop");
      // A robot that has not obeyed a slide goes on; but it begins nothing new.
      else if (unanswered === 0 && before.unanswered > 0 && !hasBegun) hold.end("exit");
    }),
    useRobotStore.subscribe(({ robot }, { robot: before }) => {
      for (const entry of entries) entry.hasArrived ||= entry.mode.isIn(robot);
      if (isImitating(robot) && !entries.some(({ mode }) => mode === modes.imitation))
        entries.push({ mode: modes.imitation, hasArrived: true, sentAt: 0 });
      // What is due tells of a stop that came before this hold.
      const isNews = robot.robotStatus !== before.robotStatus && !useStops.getState().isReportDue;
      if (robot.robotStatus === "Damped" && isNews) hold.end(isSliding() ? "stop" : "limp");
      else if (isOther()) hold.end("lost");
      // Not at once: a step that waits for the robot is the first to know, and knows why.
      else if ((endsWithLink || !isAsked) && !robot.isConnected && before.isConnected)
        setTimeout(() => hold.end("lost"));
    }),
  ];

  function enter(mode: Mode, reply: Promise<RobotMessage>, order: { hasRun: boolean }) {
    const entry = { mode, hasArrived: mode.isIn(robotNow()), sentAt: Date.now() };
    entries.push(entry);
    rememberMode(accid, mode);
    const heed = (reply: RobotMessage) => {
      if (!isAccepted(reply.data) && !order.hasRun && isHeld() && !isSliding())
        entries = entries.filter((other) => other !== entry);
    };
    reply.then(heed, () => {});
  }
  const commands = (mode?: Mode): Moves =>
    createRobotApi({
      async sendAndWait(message, matcher, timeoutMs) {
        // By then, the slide may have ended it.
        if (isSliding()) await until(useStops, ({ unanswered }) => unanswered === 0);
        if (!isHeld()) return new Promise<never>(() => {});
        const reply = link.sendAndWait(message, matcher, timeoutMs, whileHeard());
        isAsked ||= !readying.includes(message.title);
        if (starting.includes(message.title)) reply.then(() => (hasBegun = true)).catch(() => {});
        else hasBegun = isAsked;
        const order = followOrder(reply);
        if (mode) enter(mode, reply, order);
        return reply;
      },
      sendMessage: (text) => isHeld() && !isSliding() && link.sendMessage(text),
    });

  const hold: Held = {
    robot: commands(),
    into: commands,
    async leaveModes() {
      let reply: Reply | undefined;
      for (const entry of [...entries].reverse()) {
        const { mode } = entry;
        // Before it has arrived in a mode, it would refuse to leave it.
        await until(useRobotStore, () => entry.hasArrived, REPORT_MS);
        reply = await mode.leave(hold.robot);
        if (!isAccepted(reply.data)) continue;
        await until(useRobotStore, ({ robot }) => !mode.isIn(robot), REPORT_MS);
        entries = entries.filter((other) => other !== entry);
      }
      return reply;
    },
    async isStopped() {
      await until(useStops, ({ unanswered }) => unanswered === 0);
      return ended === "stop";
    },
    cover: () => useHand.setState({ covered: hold }),
    isWaiting,
    end(ending) {
      if (!isHeld() || (ending === "left" && hasBegun)) return;
      ended = ending;
      ends.forEach((end) => end());
      if (!["stop", "limp"].includes(ending) && entries.length > 0) leaveModes(accid, entries);
      useHand.setState({ hold: lender });
      // What ends more than the driving, ends what has waited for that; it still waits after a gap in the link.
      if (ending !== "over" && (ending !== "lost" || isOther())) lender?.end(ending);
      // It may have ended meanwhile, or gone on.
      if (!lender?.isWaiting()) lender?.end("over");
      onEnd(ending, isAsked);
      if (!isFollowed || !isAsked) stop();
    },
  };
  useHand.setState({ hold });
  return hold;
}
