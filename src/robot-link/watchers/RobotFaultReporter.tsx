import { useEffect, useState } from "react";

import { robotApi } from "../link";
import { useWebSocket } from "../useWebSocket";
import { FaultDialog } from "./FaultDialog";
import { type FaultReport, readFaultReport } from "./faultReport";
import { readMessage } from "./readMessage";

type Watch = {
  report?: FaultReport;
  isOpen: boolean;
  /** The faults that the user has seen: they do not open the dialog again. */
  acknowledged?: string;
};

const calm: Watch = { isOpen: false };

function follow(watch: Watch, report: FaultReport | null): Watch {
  if (!report) return calm;
  const isNews = !report.isQuiet && report.signature !== watch.acknowledged;
  return { ...watch, report, isOpen: watch.isOpen || isNews };
}

/** Shows the robot's faults over whatever screen is open. */
export function RobotFaultReporter() {
  const [{ report, isOpen }, setWatch] = useState(calm);
  const { isConnected } = useWebSocket({
    autoConnect: false,
    onMessage: (text) => {
      const message = readMessage(text);
      const news = message && readFaultReport(message);
      if (news !== undefined) setWatch((watch) => follow(watch, news));
    },
  });
  useEffect(() => {
    if (isConnected) robotApi.fire("request_get_robot_fault");
  }, [isConnected]);

  const acknowledge = () => setWatch((watch) => ({ ...watch, isOpen: false, acknowledged: watch.report?.signature }));
  return report && <FaultDialog report={report} isOpen={isOpen} onClose={acknowledge} />;
}
