import type { FaultReport } from "./faultReport";

/** What the app knows of the robot's faults, and what of it the user has seen. */
type FaultWatch = {
  report?: FaultReport;
  isOpen: boolean;
  /** The faults on screen when the user last closed the dialog: they do not open it again. */
  acknowledged?: string;
};

export const calm: FaultWatch = { isOpen: false };

export function follow(watch: FaultWatch, report: FaultReport | null): FaultWatch {
  if (!report) return calm;
  const isNews = !report.isQuiet && report.signature !== watch.acknowledged;
  return { ...watch, report, isOpen: watch.isOpen || isNews };
}

export const acknowledge = (watch: FaultWatch): FaultWatch => ({
  ...watch,
  isOpen: false,
  acknowledged: watch.report?.signature,
});
