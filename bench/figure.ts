import type { Page } from "@playwright/test";

import type { Cloud } from "../simulator/cloud/cloud";
import type { SimulatedRobot } from "../simulator/robot/robot";

/** A measured value and what it may be at most, or at least. */
export type Figure = { name: string; value: number; limit: number; isAtLeast?: boolean; unit: string };

export type OpenedApp = {
  page: Page;
  robot: SimulatedRobot;
  cloud: Cloud;
  /** A processor so many times slower; 1 is this machine's own. */
  slowDown(rate: number): Promise<void>;
  close(): Promise<void>;
};

/** Starts the app at a route, signed in, with a robot and a cloud of its own: side by side, each at its own address. */
export type Open = (route?: string, robotAddress?: string) => Promise<OpenedApp>;

export const isWithinLimit = ({ value, limit, isAtLeast }: Figure) => (isAtLeast ? value >= limit : value <= limit);
