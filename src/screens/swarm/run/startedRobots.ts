import { shallow } from "zustand/shallow";

import { recordsOf } from "@/core/fromOutside";
import { createStoredStore } from "@/platform/createStoredStore";

/**
 * What a robot does for a run, as far as the app knows. "ordered": it got the command, but was not seen performing yet.
 * In the last three states, the robot has finished: it has performed the work, was told to exit, or has failed.
 */
export type Doing = "ordered" | "performing" | "done" | "interrupted" | "failed";
/** "away": the app cannot reach the robot. "lost": it has been away for so long that the run no longer waits for it. */
export type Reach = "here" | "away" | "lost";
export type StartedRobot = { ip: string; accid: string; startedAt: number; doing: Doing; reach: Reach };

/** The longest time that a run can take. */
export const LONGEST_RUN_MS = 900_000;

export const hasFinished = ({ doing }: Pick<StartedRobot, "doing">) => doing !== "ordered" && doing !== "performing";
/** The exit slider is shown while this is true for one of the robots. */
export const mayMove = (robot: StartedRobot) => !hasFinished(robot) && robot.reach !== "lost";

/** The robots that this app has started. They are stored, since they continue to perform if the app restarts. */
export const useStartedRobots = createStoredStore<{ robots: StartedRobot[] }>(
  "started-robots-storage",
  {
    saved: ["robots"],
    load: ({ robots }) => ({ robots: recordsOf(robots).filter(mayStillMove).map(notReachedYet) }),
  },
  () => ({ robots: [] }),
);

function mayStillMove(record: object): record is StartedRobot {
  const { ip, accid, startedAt, doing } = record as Partial<Record<keyof StartedRobot, unknown>>;
  const isRecent = Math.abs(Date.now() - Number(startedAt)) < LONGEST_RUN_MS;
  return typeof ip === "string" && typeof accid === "string" && isRecent && !hasFinished({ doing: doing as Doing });
}

const notReachedYet = (robot: StartedRobot): StartedRobot =>
  robot.reach === "lost" ? robot : { ...robot, reach: "away" };

export const startedRobot = (accid: string) =>
  useStartedRobots.getState().robots.find((robot) => robot.accid === accid);

export function updateStartedRobot(accid: string, change: Partial<Pick<StartedRobot, "doing" | "reach">>) {
  const { robots } = useStartedRobots.getState();
  const changed = robots.map((robot) => (robot.accid === accid ? { ...robot, ...change } : robot));
  if (!changed.every((robot, i) => shallow(robot, robots[i]))) useStartedRobots.setState({ robots: changed });
}
