import { useEffect, useRef } from "react";

import { LEAVING_MS, leaveTeaching } from "@/content/run/leaveTeaching";
import { holdNextRun } from "@/content/run/performance";
import { robotNow } from "@/content/run/Run";
import { TEACH_TEMP_FILE } from "@/content/robot-files/robotFiles";
import { needStop } from "@/robot-controls/stop/stopsInSight";
import { type Reply, robotApi, useRobotStore } from "@/robot-link";

/** The command that has led a robot into teaching mode. */
type Entry = { accid: string; entering: Promise<Reply> };

/** Whoever leads a robot into teaching mode leads it out again: at the latest when the screen is gone, however that comes. */
export function useTeachingMode() {
  const entry = useRef<Entry>(undefined);
  const forget = () => void (entry.current = undefined);

  useEffect(() => {
    const unsubscribe = useRobotStore.subscribe(({ robot }, { robot: before }) => {
      // It has left by itself, or was stopped.
      if (!robot.isConnected || robot.robotStatus === before.robotStatus) return;
      if (before.robotStatus === "Teaching" || robot.robotStatus === "Damped") entry.current = undefined;
    });
    return () => {
      unsubscribe();
      if (!entry.current) return;
      const { accid, entering } = entry.current;
      void holdNextRun(leaveTeaching(entering, accid)).then(needStop());
    };
  }, []);

  function lead(entering: Promise<Reply>) {
    const own = { accid: robotNow().accid, entering };
    entry.current = own;
    entering.then(
      ({ data }) => data.result !== "success" && entry.current === own && forget(),
      () => {},
    );
    return entering;
  }
  return {
    start: () => lead(robotApi.requestStartTeaching(TEACH_TEMP_FILE)),
    enter: () => lead(robotApi.requestEnterTeaching()),
    async leave() {
      const reply = await robotApi.requestExitTeaching(LEAVING_MS);
      if (reply.data.result === "success") forget();
      return reply;
    },
  };
}
