import { useEffect, useState } from "react";
import { createStore, useStore } from "zustand";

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
  const [store] = useState(() => createStore<{ entry?: Entry }>(() => ({})));
  const forget = () => store.setState({ entry: undefined });

  useEffect(() => {
    const unsubscribe = useRobotStore.subscribe(({ robot }, { robot: before }) => {
      // It has left by itself, or was stopped.
      if (!robot.isConnected || robot.robotStatus === before.robotStatus) return;
      if (before.robotStatus === "Teaching" || robot.robotStatus === "Damped") store.setState({ entry: undefined });
    });
    return () => {
      unsubscribe();
      const { entry } = store.getState();
      if (entry) void holdNextRun(leaveTeaching(entry.entering, entry.accid)).then(needStop());
    };
  }, [store]);

  function lead(entering: Promise<Reply>) {
    const entry = { accid: robotNow().accid, entering };
    store.setState({ entry });
    entering.then(
      ({ data }) => data.result !== "success" && store.getState().entry === entry && forget(),
      () => {},
    );
    return entering;
  }
  return {
    /** The robot is in teaching mode or on its way there, for all that is known: an answer may have been lost. */
    isLed: useStore(store, ({ entry }) => !!entry),
    start: () => lead(robotApi.requestStartTeaching(TEACH_TEMP_FILE)),
    enter: () => lead(robotApi.requestEnterTeaching()),
    async leave() {
      const reply = await robotApi.requestExitTeaching(LEAVING_MS);
      if (reply.data.result === "success") forget();
      return reply;
    },
  };
}
