const partsOf = (version: string) => version.replace(/^v\s*/i, "").split(".");
/** The version may end with the date of the build, which has 8 digits or more. */
const buildDateOf = (parts: string[]) => /^\d{8,}$/.exec(parts.at(-1) ?? "")?.[0];
/** "07" is 7, "3-beta" is 3, and a missing part is 0. */
const numberOf = (part?: string) => (part ? parseInt(part, 10) : 0);

/**
 * Compares the versions of firmware and apps. The result is above 0 if `b` is newer, below 0 if `a` is newer, and NaN
 * if the part that decides is not a number.
 */
export function compareVersions(a?: string | null, b?: string | null): number {
  if (!a || !b) return a ? -1 : b ? 1 : 0;
  const [partsA, partsB] = [partsOf(a), partsOf(b)];

  const firstDifference = (from: number, to: number) => {
    for (let i = from; i < to; i++) {
      const [left, right] = [numberOf(partsA[i]), numberOf(partsB[i])];
      if (left !== right) return right - left;
    }
    return 0;
  };
  const difference = firstDifference(0, 3);
  if (difference !== 0) return difference;

  const [left, right] = [buildDateOf(partsA), buildDateOf(partsB)];
  if (left && right) return Number(right) - Number(left);
  // Of two builds of one version, the one with a date counts as newer.
  if (left || right) return left ? -1 : 1;
  return firstDifference(3, Math.max(partsA.length, partsB.length));
}

export const isFirmwareOutdated = (current?: string | null, latest?: string | null) =>
  !!latest && (!current || compareVersions(current, latest) > 0);
