const STEPS = [2, 3, 5, 10, 15, 30, 60, 120, 300, 600];

/** How many seconds apart the labels stand, so that they have room. */
export function pickRulerLabelSeconds(pixelsPerSecond: number, minSpacing: number) {
  "worklet";
  return STEPS.find((step) => step * pixelsPerSecond >= minSpacing) ?? 600;
}

/** "01:05" */
export function formatRulerLabel(time: number) {
  const seconds = Math.max(0, Math.round(time));
  const digits = (count: number) => String(count).padStart(2, "0");
  return `${digits(Math.floor(seconds / 60))}:${digits(seconds % 60)}`;
}

/** It goes on beyond the choreography, by up to two labels. */
export const rulerEndOf = (duration: number, step: number) =>
  Math.max(duration, Math.ceil(duration / step) * step + step);
