/** With a `part` of 0.95, 95 % of the values are at most as large as the result. */
export const percentile = (values: number[], part: number) =>
  values.toSorted((a, b) => a - b)[Math.ceil(values.length * part) - 1] ?? Infinity;
