import { until } from "@/core/until";
import { onAppLeft } from "@/platform/onAppLeft";
import { isRefusal, isUnidentified, robotNow, useRobotStore } from "@/robot-link";
import { link } from "@/robot-link/link";
import { createRobotApi, type Moves } from "@/robot-link/robotApi";
import type { Reply } from "@/robot-link/robotMessage";

import { untilStopsAreAnswered, useStops } from "../stop/stops";
import { exitMode } from "./exitMode";
import { isImitating, type ModeName, modes } from "./modes";
import { modeNameOf, modeOf, rememberMode } from "./enteredModes";
import { trackOrder, expireOrders, preparations, REPORT_MS, taskStarts, answerSignal, allowLateOrders } from "./orders";
import { useHand } from "./useHand";

/**
 * "limp": the robot was stopped without the app. "lost": it is out of reach, or another one. "taken": somebody else
 * moves it now. "left": the user has turned away before it had begun. "over": the job has ended by itself.
 */
export type Ending = "stop" | "limp" | "exit" | "lost" | "taken" | "left" | "over";

export type Job = {
  /** Without the link nobody could tell how it goes. */
  endsWithLink?: boolean;
  /** Once the robot has begun, the flow goes on without the hold: to see what becomes of that. */
  outlivesHold?: boolean;
  /** The robot is not led out of this mode first. */
  keepsMode?: ModeName;
  onEnd?(ending: Ending): void;
};

export type Hold = {
  /** The commands that can set the robot moving. None goes out once the hold has ended. */
  robot: Moves;
  /** The same, for the one that leads the robot into a mode: it is led out again, however the hold ends. */
  into(mode: ModeName): Moves;
  /** Leads the robot out of its mode, as the last of a job that went well. */
  leaveMode(): Promise<Reply | undefined>;
  /** "Running on Robot" covers the app until the hold ends. */
  cover(): void;
  /** Whether a stop has ended it; the answer to one that is out is waited for. */
  isStopped(): Promise<boolean>;
  end(ending: Ending): void;
};

const isSliding = () => useStops.getState().unanswered > 0;

/** Ends the last hold at once. */
export function createHold(job: Job, stop: () => void) {
  const { endsWithLink = false, outlivesHold = false, onEnd = () => {} } = job;
  useHand.getState().hold?.end("taken");
  const { accid } = robotNow();
  /** The mode that the robot is to be led out of, and when it was asked to get there. */
  let entry: { name: ModeName; askedAt: number } | undefined;
  let ended: Ending | undefined;
  /** "asked": the robot was told to move, and may still refuse. */
  let stage: "ready" | "asked" | "begun" = "ready";
  const isHeld = () => useHand.getState().hold === hold;
  const isOther = () => !!accid && !!robotNow().accid && robotNow().accid !== accid;

  const ends = [
    onAppLeft(() => hold.end("left")),
    useStops.subscribe(({ unanswered }, before) => {
      // A robot that has not obeyed a slide goes on; but it begins nothing new.
      if (unanswered === 0 && before.unanswered > 0 && stage !== "begun") hold.end("exit");
    }),
    useRobotStore.subscribe(({ robot }, { robot: before }) => {
      if (isImitating(robot) && entry?.name !== "imitation") entry = { name: "imitation", askedAt: -Infinity };
      // From step to step, it may have left the mode and come back.
      if (entry && entry.name !== modeNameOf(accid) && modes[entry.name].isIn(robot)) rememberMode(accid, entry.name);
      if (isOther()) hold.end("lost");
      // Not at once: a step that waits for the robot is the first to know, and knows why.
      else if ((endsWithLink || stage === "ready") && !robot.isConnected && before.isConnected)
        setTimeout(() => hold.end("lost"));
    }),
  ];

  const commands = (mode?: ModeName): Moves =>
    createRobotApi({
      async sendAndWait(message, matcher, timeoutMs) {
        // By then, the slide may have ended it.
        while (isSliding() || isUnidentified(robotNow())) {
          await untilStopsAreAnswered();
          await until(useRobotStore, ({ robot }) => !isUnidentified(robot));
        }
        if (!isHeld()) return new Promise<never>(() => {});
        const isMove = !preparations.includes(message.title);
        if (isMove) allowLateOrders();
        const reply = link.sendAndWait(message, matcher, timeoutMs, answerSignal());
        const begin = () => void (stage = "begun");
        if (taskStarts.includes(message.title)) {
          stage = "asked";
          reply.then(begin, () => {});
        } else if (isMove) begin();
        const order = trackOrder(message.title, reply);
        if (!mode) return reply;
        // It may not have left the last one.
        if (!modeOf(robotNow())) rememberMode(accid, mode);
        entry = { name: mode, askedAt: performance.now() };
        const heed = ({ data }: { data: Record<string, unknown> }) => {
          if (isRefusal(data) && order.stage === "pending" && isHeld() && !isSliding()) entry = undefined;
        };
        reply.then(heed, () => {});
        return reply;
      },
      sendMessage: (text) => isHeld() && !isSliding() && !isUnidentified(robotNow()) && link.sendMessage(text),
    });

  const hold: Hold = {
    robot: commands(),
    into: commands,
    async leaveMode() {
      const mode = entry && modes[entry.name];
      if (!mode) return undefined;
      // Before it has arrived there, it would refuse to leave.
      await until(useRobotStore, ({ robot }) => mode.isIn(robot), REPORT_MS);
      // Without its answer, its state tells.
      const walks = until(useRobotStore, ({ robot }) => robot.robotStatus === "Walk").then(() => undefined);
      const reply = await Promise.race([mode.leave(hold.robot), walks]);
      if (reply && isRefusal(reply.data)) return reply;
      await until(useRobotStore, ({ robot }) => !mode.isIn(robot), REPORT_MS);
      entry = undefined;
      return reply;
    },
    async isStopped() {
      await untilStopsAreAnswered();
      return ended === "stop";
    },
    cover: () => useHand.setState({ run: hold }),
    end(ending) {
      if (!isHeld() || (ending === "left" && stage === "begun")) return;
      ended = ending;
      ends.forEach((end) => end());
      if (!["stop", "limp"].includes(ending) && entry) exitMode(accid, entry.askedAt);
      useHand.setState({ hold: undefined, run: undefined });
      expireOrders();
      onEnd(ending);
      if (!outlivesHold || stage !== "begun") stop();
    },
  };
  useHand.setState({ hold });
  return hold;
}
