/** One decimal, or two where the second counts: 0.6, 1.0, 0.75. */
export const formatSpeed = (speed: number) => speed.toFixed(2).replace(/0$/, "");
