import { type Fleet, startFleet } from "../simulator/fleet";
import { test as base } from "./test";

/** A browser test with four robots in the tablet's network. `robot` is the first one. */
export const test = base.extend<{ fleet: Fleet }>({
  fleet: [
    async ({ cloud }, use) => {
      const fleet = await startFleet(cloud, { count: 4, hasHotspots: true });
      await use(fleet);
      fleet.stop();
    },
    { auto: true },
  ],
  robot: ({ fleet }, use) => use(fleet.robots[0]!),
});
