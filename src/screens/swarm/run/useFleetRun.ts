import { create } from "zustand";

type FleetRun = {
  /** "none": there was no run, or the user has ended it, or has read that it failed. */
  phase: "none" | "running" | "completed" | "failed" | "notSynced";
  /** How often the exit slider was used. Robots, and checks before a run, end whenever this changes. */
  exits: number;
};

/** The run of the fleet. It belongs to no screen, so that the user can end it from anywhere. */
export const useFleetRun = create<FleetRun>(() => ({ phase: "none", exits: 0 }));
