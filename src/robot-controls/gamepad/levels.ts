const ranges = ["0%~20%", "21%~40%", "41%~60%", "61%~80%", "81%~100%"];

/** A level from 0 to 4 in words. */
export const rangeOf = (level: string) => ranges[Number(level)] ?? "--";

/** Whatever the robot says beyond the four lower levels is a full signal. */
export const barsOf = (level: string) => (["0", "1", "2", "3"].includes(level) ? Number(level) : 4);

/** The middle of the level's range, for the drawn battery. */
export const middleOf = (level: string) => [10, 30, 50, 70, 90][Number(level)] ?? 100;
