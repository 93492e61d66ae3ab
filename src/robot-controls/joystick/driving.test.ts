import { expect, test } from "vitest";

import { velocityOf } from "./createVelocityStream";
import { formatSpeed } from "./formatSpeed";
import { knobOffset, pushOf } from "./push";
import { parseParamValue, type SpeedSettings } from "./speedSettings";
import { normalizeWalkGait } from "./useGait";

const reach = { radius: 126, deadZone: 14, gears: [55.5, 92.5] as const };
const medium: SpeedSettings = { speedMode: "gear", gearLevel: "medium", fixedSpeed: 0.7 };
const fixed: SpeedSettings = { ...medium, speedMode: "fixed" };

type Point = [dx: number, dy: number];
type Velocity = [x: number, y: number, yaw: number];
test.each<[string, SpeedSettings, Point | undefined, Point | undefined, Velocity]>([
  ["forward in gear 2", medium, [0, -60], undefined, [0.8, 0, 0]],
  ["backward at twice the speed", medium, [0, 60], undefined, [-1.6, 0, 0]],
  ["to the left, past the rim", medium, [-150, 20], undefined, [0, 1.8, 0]],
  ["both thumbs", medium, [30, 0], [100, 90], [0, -1.2, -0.9]],
  ["one in the dead zone", medium, [0, -13], [-60, 0], [0, 0, 0.8]],
  ["gear 2 begins on its ring", medium, [0, -55.5], undefined, [0.8, 0, 0]],
  ["gear 3 begins on its ring", medium, [0, -92.5], undefined, [0.9, 0, 0]],
  ["a diagonal goes forward", medium, [-40, -40], undefined, [0.6, 0, 0]],
  ["turning ignores up and down", medium, undefined, [0, -100], [0, 0, 0]],
  ["one speed at any travel", fixed, [0, 15], [-126, 0], [-1.4, 0, 0.7]],
])("%s", (_, settings, left, right, expected) => {
  const hasGears = settings.speedMode === "gear";
  const push = (side: "left" | "right", [dx, dy]: Point) =>
    pushOf(knobOffset(side, dx, dy, reach.radius), hasGears, reach);
  const pushes = { left: left && push("left", left), right: right && push("right", right) };
  const { x, y, yaw } = velocityOf(pushes, settings);
  expect([x, y, yaw]).toEqual(expected);
});

const defaults: SpeedSettings = { speedMode: "gear", gearLevel: "low", fixedSpeed: 0.6 };
test.each<[unknown, Partial<SpeedSettings>]>([
  [undefined, {}],
  ["fixed", {}],
  [
    { speed_mode: "fixed", gear_speed_level: "high", fixed_speed: 0.9 },
    { speedMode: "fixed", gearLevel: "high", fixedSpeed: 0.9 },
  ],
  [{ speed_mode: "fixed", gear_speed_level: "High", fixed_speed: 0.75 }, { speedMode: "fixed" }],
  [{ speed_mode: "FIXED", fixed_speed: 0.7004 }, { fixedSpeed: 0.7004 }],
  [{ gear_speed_level: "medium", fixed_speed: "0.7" }, { gearLevel: "medium" }],
])("reads the stored settings %j", (value, expected) => {
  expect(parseParamValue(value)).toEqual({ ...defaults, ...expected });
});

test.each([
  [" Cat_Walk", "catwalk"],
  ["cat-walk", "catwalk"],
  ["WALK", "walk"],
  ["run", undefined],
  ["", undefined],
])("the gait %j", (reported, gait) => expect(normalizeWalkGait(reported)).toBe(gait));

test("speeds are shown with as many decimals as needed", () =>
  expect([0.6, 1, 0.75].map(formatSpeed)).toEqual(["0.6", "1.0", "0.75"]));
