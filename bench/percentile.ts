/** The value that this part of all values, from 0 to 1, does not exceed. */
export const percentile = (values: number[], part: number) =>
  values.toSorted((a, b) => a - b)[Math.ceil(values.length * part) - 1] ?? Infinity;
