/** A percentile: the value that this part of all values does not exceed. */
export const share = (values: number[], part: number) =>
  values.toSorted((a, b) => a - b)[Math.ceil(values.length * part) - 1] ?? Infinity;
