import type { FaultReport } from "./faultReport";

/** The faults that the robot reports, and which of them the user has seen. */
type FaultWatch = {
  report?: FaultReport;
  isOpen: boolean;
  /**
   * The report that was visible when the user last closed the dialog, and how often the dialog was closed for this
   * kind.
   */
  acknowledged?: Pick<FaultReport, "kind" | "signature"> & { times: number };
};

export const noFaults: FaultWatch = { isOpen: false };

export function receiveReport(watch: FaultWatch, report: FaultReport | null): FaultWatch {
  if (!report) return noFaults;
  return { ...watch, report, isOpen: watch.isOpen || (!report.isQuiet && isNews(watch, report)) };
}

/** A measured value may change every second. If nothing else has changed, it opens the dialog only once more. */
function isNews({ acknowledged }: FaultWatch, { kind, signature }: FaultReport) {
  if (acknowledged?.kind !== kind) return true;
  return acknowledged.signature !== signature && acknowledged.times === 1;
}

export function acknowledge(watch: FaultWatch): FaultWatch {
  const { report, isOpen, acknowledged } = watch;
  if (!report || !isOpen) return watch;
  const { kind, signature } = report;
  const times = acknowledged?.kind === kind ? acknowledged.times + 1 : 1;
  return { report, isOpen: false, acknowledged: { kind, signature, times } };
}
