const ranges = ["0%~20%", "21%~40%", "41%~60%", "61%~80%", "81%~100%"];

/** The robot reports the signal and the battery as levels from 0 to 4. Each level stands for a range in percent. */
export const percentRangeOf = (level: string) => ranges[Number(level)] ?? "--";

/** Anything but the four lower levels counts as a full signal. */
export const signalBarsOf = (level: string) => (["0", "1", "2", "3"].includes(level) ? Number(level) : 4);

/** The middle of the range that a battery level stands for, for drawing the battery. */
export const batteryPercentOf = (level: string) => [10, 30, 50, 70, 90][Number(level)] ?? 100;
