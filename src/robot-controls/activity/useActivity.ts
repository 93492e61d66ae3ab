import { create } from "zustand";

import type { Hold } from "./hold";
import type { Mission } from "./missions";
import type { Order } from "./orders";

/** Everything that the robot is doing for this app, or may still start: see the table in `takeRobot.ts`. */
type Activity = {
  hold?: Hold;
  /** Set to `hold` while the overlay "Running on Robot" covers the app. */
  run?: Hold;
  /** The robot is leaving the mode that it has entered for a job: see `leaveMode.ts`. */
  isLeavingMode: boolean;
  orders: Order[];
  /** Set by a stop or an exit. If the robot starts one of its orders after that, this function ends it. */
  endLate?: () => Promise<unknown>;
  missions: Mission[];
};
export const useActivity = create<Activity>(() => ({ isLeavingMode: false, orders: [], missions: [] }));

/** The robot is on a mission that was not cancelled. */
export const isOnMission = ({ missions }: Activity) => missions.some(({ cancelReason }) => !cancelReason);
/** The robot was told to end its mission, but has not done so yet. */
export const isEndingMission = ({ missions }: Activity) =>
  missions.some(({ cancelReason, stage }) => cancelReason && stage === "running");
/** A job of this app moves the robot, or the robot is on a mission. */
export const isInUse = (activity: Activity) => !!activity.hold || isOnMission(activity);
export const isFree = (activity: Activity) => !isInUse(activity) && !activity.isLeavingMode;
