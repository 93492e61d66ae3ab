/** Random choices that are the same each time for the same seed. */
export function rollDice(seed: number) {
  let state = seed * 2654435761;
  const next = () => {
    state = (Math.imul(state ^ (state >>> 15), 2246822519) + 374761393) | 0;
    return ((state ^ (state >>> 13)) >>> 0) / 2 ** 32;
  };
  next();
  next();
  return {
    /** Returns a number from 0 to less than 1. */
    next,
    pick: <T>(list: T[]) => list[Math.floor(next() * list.length)]!,
  };
}
