/** Shows one decimal, or two if the second decimal is not 0: 0.6, 1.0, 0.75. */
export const formatSpeed = (speed: number) => speed.toFixed(2).replace(/0$/, "");
