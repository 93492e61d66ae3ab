import { create } from "zustand";

import type { Hold } from "./hold";
import type { Mission } from "./missions";
import type { Order } from "./orders";

/** Everything that the robot is doing for this app, or may still start: see the table in `takeRobot.ts`. */
type Hand = {
  hold?: Hold;
  /** The same hold, if "Running on Robot" covers the app for it. */
  run?: Hold;
  /** The robot is leaving the mode that it has entered for a job: see `leaveMode.ts`. */
  isLeavingMode: boolean;
  orders: Order[];
  /** Set by a stop or an exit. If the robot starts one of its orders after that, this function ends it. */
  endLate?: () => Promise<unknown>;
  missions: Mission[];
};
export const useHand = create<Hand>(() => ({ isLeavingMode: false, orders: [], missions: [] }));

/** The robot is on a mission that was not cancelled. */
export const isOnMission = ({ missions }: Hand) => missions.some(({ cancelReason }) => !cancelReason);
/** A job of this app moves the robot, or the robot is on a mission. */
export const isInUse = (hand: Hand) => !!hand.hold || isOnMission(hand);
/** The robot is neither in use nor leaving a mode. */
export const isFree = (hand: Hand) => !isInUse(hand) && !hand.isLeavingMode;
