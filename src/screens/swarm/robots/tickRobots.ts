/** So many robots may run together. */
export const MOST_ROBOTS = 20;

export type Choice = {
  /** In the order in which they were ticked, all by their addresses. Who is gone may come back. */
  ticked: string[];
  /** The user does not want them. */
  unticked: string[];
};
type Listed = { ip: string; accid?: string };

/** Those of the choice who are there, and the task's own robots unless the user has unticked them. */
export function tickRobots({ ticked, unticked }: Choice, listed: Listed[], taskDevices: string[]) {
  const own = taskDevices.map((accid) => accid.trim());
  const wanted = listed.filter(({ ip, accid = "" }) => own.includes(accid.trim()) && !unticked.includes(ip));
  const stayed = ticked.filter((ip) => listed.some((robot) => robot.ip === ip));
  return [...new Set([...stayed, ...wanted.map(({ ip }) => ip)])].slice(0, MOST_ROBOTS);
}

export function toggleRobot({ ticked, unticked }: Choice, ip: string): Choice {
  if (ticked.includes(ip)) return { ticked: ticked.filter((other) => other !== ip), unticked: [...unticked, ip] };
  if (ticked.length >= MOST_ROBOTS) return { ticked, unticked };
  return { ticked: [...ticked, ip], unticked: unticked.filter((other) => other !== ip) };
}
