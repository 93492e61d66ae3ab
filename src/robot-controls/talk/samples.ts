/** The sample rate that the robot expects, in Hz. */
export const TARGET_RATE = 16_000;

/** Converts audio to 16,000 Hz. Each new sample is the average of those that it replaces. */
export function downsample(samples: Float32Array, sampleRate: number) {
  if (sampleRate === TARGET_RATE) return samples;
  const ratio = sampleRate / TARGET_RATE;
  return Float32Array.from({ length: Math.floor(samples.length / ratio) }, (_, i) => {
    const part = samples.subarray(Math.floor(i * ratio), Math.floor((i + 1) * ratio));
    return part.length && part.reduce((sum, sample) => sum + sample, 0) / part.length;
  });
}

/** Converts samples from -1 … 1 to signed 16-bit integers, low byte first. */
export function float32ToPcm16Le(samples: Float32Array) {
  const bytes = new DataView(new ArrayBuffer(samples.length * 2));
  samples.forEach((sample, i) => {
    const value = Math.min(Math.max(sample || 0, -1), 1);
    bytes.setInt16(i * 2, Math.trunc(value * (value < 0 ? 32_768 : 32_767)), true);
  });
  return new Uint8Array(bytes.buffer);
}

export function bytesToBase64(bytes: Uint8Array) {
  let text = "";
  for (const byte of bytes) text += String.fromCharCode(byte);
  return btoa(text);
}

const BARS = 24;
export const idleBars = Array.from({ length: BARS }, (_, i) => (i % 2 ? 14 : 10));

/** The volume of each part of the audio, as heights from 8 to 48 design pixels. */
export function getVoiceWaveBars(samples: Float32Array) {
  if (samples.length === 0) return idleBars;
  const step = Math.max(1, Math.floor(samples.length / BARS));
  return idleBars.map((_, i) => {
    const part = samples.subarray(i * step, i === BARS - 1 ? samples.length : (i + 1) * step);
    const level = Math.sqrt(part.reduce((sum, sample) => sum + sample * sample, 0) / Math.max(1, part.length));
    return 8 + Math.min(1, level * 10) * 40;
  });
}
