import { useEffect, useState } from "react";

import { robotApi } from "../link";
import { useWebSocket } from "../useWebSocket";
import { FaultDialog } from "./FaultDialog";
import { readFaultReport } from "./faultReport";
import { acknowledgeFaults, receiveFaultReport, noFaults } from "./faultWatch";

/** Shows the robot's faults over whatever screen is open. */
export function RobotFaultReporter() {
  const [{ report, isOpen }, setWatch] = useState(noFaults);
  const { isConnected } = useWebSocket({
    onMessage: (message) => {
      const news = readFaultReport(message);
      if (news !== undefined) setWatch((watch) => receiveFaultReport(watch, news));
    },
  });
  useEffect(() => {
    if (isConnected) robotApi.askForFaults();
  }, [isConnected]);

  return report && <FaultDialog report={report} isOpen={isOpen} onClose={() => setWatch(acknowledgeFaults)} />;
}
