import { recordsOf } from "@/core/fromOutside";
import { createStoredStore } from "@/platform/createStoredStore";

/**
 * "moving": the robot was told to perform, and may be moving. "lost": the robot may also be moving, but the app has not
 * reached it for a while, so the run no longer waits for it. "done" and "failed": the robot is at rest.
 */
type State = "moving" | "lost" | "done" | "failed";
export type StartedRobot = { ip: string; accid: string; state: State };

/** The exit slider is shown while this is true for one of the robots. The exit would not reach a lost robot. */
export const isMoving = ({ state }: StartedRobot) => state === "moving";
export const isAtRest = ({ state }: StartedRobot) => state === "done" || state === "failed";

/** The robots that this app has started. They are stored, since they continue to perform if the app restarts. */
export const useStartedRobots = createStoredStore<{ robots: StartedRobot[] }>(
  "started-robots-storage",
  { saved: ["robots"], load: ({ robots }) => ({ robots: recordsOf(robots).filter(isUnfinished) }) },
  () => ({ robots: [] }),
);

function isUnfinished(record: object): record is StartedRobot {
  const { ip, accid, state } = record as Partial<Record<keyof StartedRobot, unknown>>;
  return typeof ip === "string" && typeof accid === "string" && (state === "moving" || state === "lost");
}

export function setRobotState(accid: string, state: State) {
  const { robots } = useStartedRobots.getState();
  if (robots.some((robot) => robot.accid === accid && robot.state !== state))
    useStartedRobots.setState({ robots: robots.map((robot) => (robot.accid === accid ? { ...robot, state } : robot)) });
}
