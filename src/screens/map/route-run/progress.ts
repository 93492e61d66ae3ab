import { placeInRoute, type TaskGoal } from "../tasks/robotTask";

type Station = { number: number; name: string };

/** The guide point that the robot is walking to, and the one after it, if there are any. */
export function progressOf(
  passed: unknown,
  goals: TaskGoal[],
): { current?: Station; next?: Station; isFinished: boolean } {
  const latest = Array.isArray(passed) ? passed.at(-1) : undefined;
  const heading = typeof latest === "number" ? latest + 1 : 0;
  const stationAt = (id: number) => {
    const name = goals.find((goal) => placeInRoute(goal) === id)?.name;
    return typeof name === "string" ? { number: id + 1, name } : undefined;
  };
  const isFinished = goals.length > 0 && heading === goals.length;
  return { current: stationAt(heading), next: stationAt(heading + 1), isFinished };
}
