import type { FaultReport } from "./faultReport";

/** The faults that the robot reports, and whether their dialog is open. */
type FaultWatch = {
  report?: FaultReport;
  isOpen: boolean;
  /** The signature of the report for which the user has closed the dialog. */
  acknowledged?: string;
};

export const noFaults: FaultWatch = { isOpen: false };

/** Opens the dialog, unless the report is quiet or the user has already closed the dialog for the same faults. */
export function receiveFaultReport(watch: FaultWatch, report: FaultReport | null): FaultWatch {
  if (!report) return noFaults;
  const isNews = !report.isQuiet && report.signature !== watch.acknowledged;
  return { ...watch, report, isOpen: watch.isOpen || isNews };
}

/** Called when the user closes the dialog. */
export const acknowledgeFaults = ({ report }: FaultWatch): FaultWatch => ({
  report,
  isOpen: false,
  acknowledged: report?.signature,
});
