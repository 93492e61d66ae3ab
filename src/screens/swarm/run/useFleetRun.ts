import { create } from "zustand";

import { useStartedRobots } from "./startedRobots";

type FleetRun = {
  /**
   * "none": there was no run, or the user has ended the run or closed the message about its failure. "notSynced": the
   * run did not start, since some robots lack the files of the work.
   */
  phase: "none" | "running" | "completed" | "failed" | "notSynced";
  /** The ids of the robots in the latest run. */
  accids: string[];
  /** How often the exit slider was used. Each time, all robots get the exit, and checks before a run are cancelled. */
  exits: number;
};

/** The run of the fleet. It belongs to no screen, so that the user can end it from anywhere. */
export const useFleetRun = create<FleetRun>(() => ({ phase: "none", accids: [], exits: 0 }));

/**
 * The ids of the robots that have refused the work, have not completed it, or are out of reach. All robots get their
 * command at the same time, so the others already perform when a robot refuses.
 */
export function useFailedRobots() {
  const accids = useFleetRun((run) => run.accids);
  const robots = useStartedRobots((started) => started.robots);
  const failed = robots.filter(({ state }) => state === "failed" || state === "lost");
  return failed.map(({ accid }) => accid).filter((accid) => accids.includes(accid));
}
