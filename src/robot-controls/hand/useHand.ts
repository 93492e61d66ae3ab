import { create } from "zustand";

import type { Mission } from "./missions";
import type { Hold } from "./hold";
import type { Order } from "./orders";

/** What the app has the robot do, or may still have it do: as long as there is any of it, there is a stop. */
type Hand = {
  /** Who moves the robot now: `hold.ts`. */
  hold?: Hold;
  /** The same, once "Running on Robot" covers the app for it. */
  run?: Hold;
  /** It is led out of the mode in which a job has left it: `exitMode.ts`. */
  isExitingMode: boolean;
  /** What it was told, and may still begin: `orders.ts`. */
  orders: Order[];
  /** What it goes through by itself: `missions.ts`. */
  missions: Mission[];
};
export const useHand = create<Hand>(() => ({ isExitingMode: false, orders: [], missions: [] }));

/** Somebody here moves the robot, or wants it to go on. */
export const isInUse = ({ hold, missions }: Hand) => !!hold || missions.some(({ cancelReason }) => !cancelReason);
/** Nobody moves the robot from here. */
export const isFree = (hand: Hand) => !isInUse(hand) && !hand.isExitingMode;
