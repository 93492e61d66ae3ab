import type { Page } from "@playwright/test";

import type { Cloud } from "../simulator/cloud/cloud";
import type { SimulatedRobot } from "../simulator/robot/robot";

/** A measured value, and the highest or lowest value that is allowed. */
export type Measurement = { name: string; value: number; limit: number; isAtLeast?: boolean; unit: string };

export type OpenedApp = {
  page: Page;
  robot: SimulatedRobot;
  cloud: Cloud;
  /** Slows the CPU down by this factor; 1 is the normal speed. */
  slowDown(rate: number): Promise<void>;
  close(): Promise<void>;
};

/**
 * Opens the app at a route, signed in, with its own robot and cloud. Several apps can be open at once, each with
 * another address.
 */
export type OpenApp = (route?: string, robotAddress?: string) => Promise<OpenedApp>;

export const isWithinLimit = ({ value, limit, isAtLeast }: Measurement) =>
  isAtLeast ? value >= limit : value <= limit;
