export const BAR_COUNT = 120;

export function hashString(text: string) {
  let hash = 0;
  for (let i = 0; i < text.length; i++) hash = (Math.imul(hash, 31) + text.charCodeAt(i)) | 0;
  return Math.abs(hash);
}

/** A decorative waveform, which does not show the real sound. Each file always gets the same one. */
export function getWaveformForSegment(seed: string, count = BAR_COUNT) {
  const hash = hashString(seed);
  const slow = (hash % 97) + 2;
  const fast = (hash % 41) + 3;
  return Array.from({ length: count }, (_, i) => {
    const angle = (i / Math.max(1, count - 1)) * Math.PI;
    const grain = (((i + hash) * 17) % 31) / 31;
    const value = Math.sin(angle * slow) * 0.35 + Math.sin(angle * fast) * 0.3 + grain * 0.2 + 0.5;
    return Math.min(Math.max(value, 0.15), 1);
  });
}

/** The outline of a wave as an SVG path, `width` wide and `height` high. */
export function buildWaveformPath(values: number[], width: number, height: number, inset: number) {
  if (values.length === 0 || width <= 0 || height <= 0) return "";
  const step = values.length > 1 ? width / (values.length - 1) : 0;
  const points = values.map((value, i) => {
    const y = height - inset - value * (height - 2 * inset);
    return `L${(i * step).toFixed(2)} ${y.toFixed(2)}`;
  });
  return `M0 ${height}${points.join("")}L${width} ${height}Z`;
}
