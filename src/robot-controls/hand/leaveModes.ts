import { create } from "zustand";

import { createFlow, pause, type Step } from "@/core/flow";
import { until } from "@/core/until";
import { useRobotStore } from "@/robot-link";
import { link } from "@/robot-link/link";
import { createRobotApi } from "@/robot-link/robotApi";

import { useStops } from "../stop/stops";
import { modeLeft } from "./modesLeft";
import { ENTERING_MS, type Entry, isRunning, LEAVING_MS } from "./modes";

export const useLeaving = create(() => ({ isLeaving: false }));
const leaving = createFlow((isLeaving) => useLeaving.setState({ isLeaving }));

/** Whoever joins the robot later than that stands beside it, and expects it to stay as it is. */
const AWAY_MS = 60_000;
/** Some leave a mode by themselves. */
const STAYING_MS = 1_000;
/** And are on their way to their feet for so long. */
const RISING_MS = 3_000;
const robotNow = () => useRobotStore.getState().robot;

/** Leads a robot out of the modes in which a job has left it, unless somebody takes it. */
export const leaveModes = (accid: string, entries: Entry[]) => leaving.run(leadOut, accid, entries);
/** The robot lies stopped, or somebody else moves it. */
export const stayInModes = leaving.stop;
/** At a press that wants the robot to walk: one that was away for long, or since before a restart, is led out only now. */
export function walkAgain() {
  const mode = modeLeft();
  if (mode && !useLeaving.getState().isLeaving) leaveModes(robotNow().accid, [{ mode, hasArrived: true, sentAt: 0 }]);
}

/** By what it reports, so also after a late end, and over the next link. */
async function leadOut(step: Step, accid: string, entries: Entry[]) {
  for (const { mode, hasArrived, sentAt } of [...entries].reverse()) {
    // With the link the battery is forgotten: once it is known, the robot has reported anew.
    const isBack = until(useRobotStore, ({ robot }) => robot.isConnected && robot.battery !== "", AWAY_MS);
    if (!(await step(isBack)) || robotNow().accid !== accid) return;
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
  await step(until(useRobotStore, ({ robot }) => robot.robotStatus !== "IkStand", RISING_MS));
}
