import { expect, test } from "vitest";

import {
  convertAngleToTheta,
  convertScreenToWorld,
  convertThetaToAngle,
  convertThetaToQuaternion,
  convertWorldToScreen,
} from "./coordinates";

const map = { imageWidth: 400, imageHeight: 300, originX: -10, originY: -5, resolution: 0.05 };

test.each([
  ["on the map", 100, 50, -7.5, 8.7],
  ["left above it", -20, -20, -10, 9.95],
  ["right below it", 9_000, 9_000, 9.95, -5],
])("a tap %s becomes the nearest place on the map", (_, x, y, word_x, word_y) => {
  expect(convertScreenToWorld(x, y, map, 2)).toEqual({ word_x, word_y, word_z: 0 });
});

test("a point is drawn where it was tapped; one outside the map is drawn at its edge", () => {
  expect(convertWorldToScreen(-7.5, 8.7, map, 2)).toEqual({ x: 100, y: 50 });
  expect(convertWorldToScreen(1_000, -1_000, map, 2)).toEqual({ x: 798, y: 598 });
  expect(() => convertWorldToScreen(0, 0, { ...map, resolution: 0 }, 2)).toThrow("分辨率必须大于 0");
  expect(() => convertScreenToWorld(0, 0, map, 0)).toThrow("缩放系数必须大于 0");
});

test.each([
  [0, Math.PI / 2, 0],
  [90, 0, 90],
  [180, -Math.PI / 2, 180],
  [270, Math.PI, 270],
  [360, Math.PI / 2, 0],
  [-5, (95 * Math.PI) / 180, 355],
])("%d degrees are %d radians", (angle, theta, back) => {
  expect(convertAngleToTheta(angle)).toBeCloseTo(theta);
  expect(convertThetaToAngle(convertAngleToTheta(angle))).toBeCloseTo(back);
});

test("converts a heading to a quaternion", () => {
  const half = Math.SQRT1_2;
  expect(convertThetaToQuaternion(0)).toEqual({ qw: 1, qx: 0, qy: 0, qz: 0 });
  const { qw, qz } = convertThetaToQuaternion(Math.PI / 2);
  expect([qw, qz]).toEqual([expect.closeTo(half), expect.closeTo(half)]);
});
