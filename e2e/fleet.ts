import { type Fleet, startFleet } from "../simulator/fleet";
import { test as base } from "./test";

/** A journey with four robots in the phone's network. The one at hand is the one whose hotspot the phone is on. */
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
