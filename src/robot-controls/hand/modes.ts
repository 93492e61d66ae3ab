import { pause, type Step } from "@/core/flow";
import { until } from "@/core/until";
import { type Reply, useRobotStore } from "@/robot-link";
import { link } from "@/robot-link/link";
import { createRobotApi, type Moves } from "@/robot-link/robotApi";
import type { Reported } from "@/robot-link/useRobotStore";

import { useStops } from "../stop/stops";

/** What a robot must be led out of, or it can neither be driven nor do anything else. */
export type Mode = {
  /** By the robot's own report. */
  isIn(robot: Reported): boolean;
  leave(robot: Moves): Promise<Reply>;
};

/** As long as a robot may take to get into a mode, and out of it. */
export const ENTERING_MS = 8_000;
export const LEAVING_MS = 10_000;
/** Some leave a mode by themselves. */
const STAYING_MS = 1_000;

const isInMenu = ({ robotStatus }: Reported) => robotStatus === "Menu";
export const modes = {
  dance: { isIn: isInMenu, leave: (robot) => robot.requestSetMotionEngine(0) },
  choreography: { isIn: isInMenu, leave: (robot) => robot.requestSetWalkMode() },
  imitation: {
    isIn: ({ currentState, robotStatus }) =>
      currentState === "VideoMimic" && !["Walk", "IkStand", "Damped"].includes(robotStatus),
    leave: (robot) => robot.requestSetWalkMode(),
  },
  teaching: {
    isIn: ({ robotStatus }) => robotStatus === "Teaching",
    leave: (robot) => robot.requestExitTeaching(LEAVING_MS),
  },
} satisfies Record<string, Mode>;

/** A mode into which a command has led the robot. */
export type Entry = { mode: Mode; hasArrived: boolean; sentAt: number };

const robotNow = () => useRobotStore.getState().robot;
export const isRunning = ({ controllerSequenceState }: Reported) => controllerSequenceState === "running";

/**
 * Leads a robot out of the modes in which a job has left it: by what it reports, so also after a late end, and over the
 * next link.
 */
export async function leadOut(step: Step, accid: string, entries: Entry[]) {
  for (const { mode, hasArrived, sentAt } of [...entries].reverse()) {
    // With the link the battery is forgotten: once it is known, the robot has reported anew.
    await step(until(useRobotStore, ({ robot }) => robot.isConnected && robot.battery !== ""));
    if (robotNow().accid !== accid) return;
    const leftMs = hasArrived ? 0 : sentAt + ENTERING_MS - Date.now();
    if (!(await step(until(useRobotStore, ({ robot }) => mode.isIn(robot), leftMs)))) continue;
    do {
      await step(until(useRobotStore, ({ robot }) => !isRunning(robot)));
      await step(pause(STAYING_MS));
    } while (isRunning(robotNow()));
    await step(until(useStops, ({ unanswered }) => unanswered === 0));
    if (!mode.isIn(robotNow())) continue;
    await step(
      mode.leave(createRobotApi(link).until(step)).catch((error) => console.warn("[hand] still in its mode", error)),
    );
    await step(until(useRobotStore, ({ robot }) => !mode.isIn(robot), LEAVING_MS));
  }
}
