import { expect, test } from "vitest";

import { bytesToBase64, downsample, float32ToPcm16Le, getVoiceWaveBars, idleBars } from "./samples";

test.each([
  ["as it is", 16_000, [1, 0, -1], [1, 0, -1]],
  ["three for one, the odd rest left out", 48_000, [0.5, 1, 0, -1, -1, -1, 1], [0.5, -1]],
  ["by parts of two and three", 40_000, [1, 0, 0, 0, 0.75], [0.5, 0.25]],
  ["slower sound with gaps", 8_000, [1, -1], [0, 1, 0, -1]],
])("audio is converted to 16 kHz: %s", (_, rate, samples, expected) => {
  expect([...downsample(Float32Array.from(samples), rate)]).toEqual(expected);
});

test("samples become signed 16-bit integers, truncated and limited to their range", () => {
  const samples = Float32Array.from([-1, 1, 0.5, -0.5, 2, -2, NaN]);
  const numbers = new Int16Array(float32ToPcm16Le(samples).buffer);
  expect([...numbers]).toEqual([-32_768, 32_767, 16_383, -16_384, 32_767, -32_768, 0]);
  expect(bytesToBase64(float32ToPcm16Le(Float32Array.from([1, -1])))).toBe("/38AgA==");
});

test("the bars show how loud each part was", () => {
  const voice = Float32Array.from({ length: 50 }, (_, i) => (i < 2 ? 0.05 : i > 45 ? 1 : 0));
  const bars = getVoiceWaveBars(voice);
  expect(bars).toHaveLength(24);
  expect(bars[0]).toBeCloseTo(28);
  expect([bars[1], bars[23]]).toEqual([8, 48]);
  expect(getVoiceWaveBars(new Float32Array())).toBe(idleBars);
});
