import { recordsOf } from "@/core/fromOutside";
import { createStoredStore } from "@/platform/createStoredStore";

/**
 * What a robot does for a run, as far as it has told. "ordered": nobody has seen it begin, and it still may. "sought": it
 * is out of reach, and may perform. "lost": so for longer than anybody waits, though it is still sought. The others are
 * at rest: it has done its part, the user has interrupted it, or it has failed in any other way.
 */
export type Doing = "ordered" | "performing" | "sought" | "lost" | "done" | "interrupted" | "failed";
export type StartedRobot = { ip: string; accid: string; startedAt: number; doing: Doing };

/** No run takes longer. */
export const LONGEST_RUN_MS = 900_000;

/** As long as one of these is so, the slide that ends it is in sight. */
export const mayMove = ({ doing }: StartedRobot) => ["ordered", "performing", "sought"].includes(doing);
export const isAtRest = (robot: StartedRobot) => !mayMove(robot) && robot.doing !== "lost";

/** The robots that this app has started. It knows them after a restart, too: they dance on meanwhile. */
export const useStartedRobots = createStoredStore<{ robots: StartedRobot[] }>(
  "started-robots-storage",
  { saved: ["robots"], load: ({ robots }) => ({ robots: recordsOf(robots).filter(mayDanceOn).map(asSought) }) },
  () => ({ robots: [] }),
);

function mayDanceOn(record: object): record is StartedRobot {
  const { ip, accid, startedAt, doing } = record as Partial<Record<keyof StartedRobot, unknown>>;
  const isKnown = typeof ip === "string" && typeof accid === "string" && typeof doing === "string";
  const isRecent = Math.abs(Date.now() - Number(startedAt)) < LONGEST_RUN_MS;
  return isKnown && isRecent && !isAtRest(record as StartedRobot);
}

/** Nobody has seen it since; one that had yet to begin still may. */
const asSought = (robot: StartedRobot): StartedRobot =>
  robot.doing === "performing" ? { ...robot, doing: "sought" } : robot;

export const startedRobot = (accid: string) =>
  useStartedRobots.getState().robots.find((robot) => robot.accid === accid);

export function tellDoing(accid: string, doing: Doing) {
  const { robots } = useStartedRobots.getState();
  if (startedRobot(accid)?.doing === doing) return;
  useStartedRobots.setState({ robots: robots.map((robot) => (robot.accid === accid ? { ...robot, doing } : robot)) });
}
