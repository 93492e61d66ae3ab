import { useEffect, useState } from "react";

import { robotApi } from "../link";
import { readMessage } from "../readMessage";
import { useWebSocket } from "../useWebSocket";
import { FaultDialog } from "./FaultDialog";
import { readFaultReport } from "./faultReport";
import { acknowledge, calm, follow } from "./faultWatch";

/** Shows the robot's faults over whatever screen is open. */
export function RobotFaultReporter() {
  const [{ report, isOpen }, setWatch] = useState(calm);
  const { isConnected } = useWebSocket({
    onMessage: (text) => {
      const message = readMessage(text);
      const news = message && readFaultReport(message);
      if (news !== undefined) setWatch((watch) => follow(watch, news));
    },
  });
  useEffect(() => {
    // The answer comes like any other message.
    if (isConnected) robotApi.fire("request_get_robot_fault");
  }, [isConnected]);

  return report && <FaultDialog report={report} isOpen={isOpen} onClose={() => setWatch(acknowledge)} />;
}
