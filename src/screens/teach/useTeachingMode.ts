import { useEffect, useState } from "react";
import { createStore, useStore } from "zustand";

import { TEACH_TEMP_FILE } from "@/content/robot-files/robotFiles";
import { LEAVING_MS, leaveTeaching } from "@/content/run/leaveTeaching";
import { holdNextRun } from "@/content/run/performance";
import { robotNow } from "@/content/run/Run";
import { until } from "@/core/until";
import { needStop } from "@/robot-controls/stop/stopsInSight";
import { type Reply, robotApi, useRobotStore } from "@/robot-link";

/** The command that has led a robot into teaching mode. */
type Entry = { accid: string; entering: Promise<Reply> };
type Lead = {
  entry?: Entry;
  /** The robot has neither arrived nor refused, for all that is known: an answer may have been lost. */
  isOnItsWay: boolean;
};

const isLedBy = ({ entry, isOnItsWay }: Lead, robotStatus: string) =>
  !!entry && (isOnItsWay || robotStatus === "Teaching");

/** Whoever leads a robot into teaching mode leads it out again: at the latest when the screen is gone, however that comes. */
export function useTeachingMode() {
  const [store] = useState(() => createStore<Lead>(() => ({ isOnItsWay: false })));
  const robotStatus = useRobotStore(({ robot }) => robot.robotStatus);

  useEffect(() => {
    const unsubscribe = useRobotStore.subscribe(({ robot }) => {
      // It has arrived, or was stopped.
      if (robot.isConnected && ["Teaching", "Damped"].includes(robot.robotStatus))
        store.setState({ isOnItsWay: false });
    });
    return () => {
      unsubscribe();
      const lead = store.getState();
      if (lead.entry && isLedBy(lead, robotNow().robotStatus)) void leadOut(lead.entry);
    };
  }, [store]);

  function lead(entering: Promise<Reply>) {
    const { accid, robotStatus } = robotNow();
    const entry = { accid, entering };
    store.setState({ entry, isOnItsWay: robotStatus !== "Teaching" });
    entering.then(
      ({ data }) => {
        if (data.result !== "success" && store.getState().entry === entry) store.setState({ isOnItsWay: false });
      },
      () => {},
    );
    return entering;
  }
  return {
    /** The robot is in teaching mode or on its way there. */
    isLed: isLedBy(useStore(store), robotStatus),
    start: () => lead(robotApi.requestStartTeaching(TEACH_TEMP_FILE)),
    enter: () => lead(robotApi.requestEnterTeaching()),
    async leave() {
      const reply = await robotApi.requestExitTeaching(LEAVING_MS);
      if (reply.data.result === "success") store.setState({ entry: undefined });
      return reply;
    },
  };
}

/** Every screen has a stop until the robot has left that mode: it may still play what it was taught. */
async function leadOut({ entering, accid }: Entry) {
  const letGo = needStop();
  await holdNextRun(leaveTeaching(entering, accid));
  await until(useRobotStore, ({ robot }) => robot.robotStatus !== "Teaching");
  letGo();
}
