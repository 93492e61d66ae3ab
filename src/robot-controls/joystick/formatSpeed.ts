/** One decimal, or two if the second one is not 0: 0.6, 1.0, 0.75. */
export const formatSpeed = (speed: number) => speed.toFixed(2).replace(/0$/, "");
