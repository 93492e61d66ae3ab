import { create } from "zustand";

import { toastApi } from "@/core/overlays/toastApi";
import { until } from "@/core/until";
import { robotApi } from "@/robot-link";
import { i18n } from "@/texts";

import { dropTask } from "../run/robotTask";
import { endRuns } from "../run/runs";
import { isDone } from "./isDone";

type Stops = {
  /** The robot still owes an answer to so many. Until then the app must not set it moving. */
  unanswered: number;
  /** So many have stopped the robot. */
  done: number;
  /** "Robot E-Stopped" is open. */
  isTold: boolean;
};

export const useStops = create<Stops>(() => ({ unanswered: 0, done: 0, isTold: false }));

let sent = 0;
let told = 0;

/**
 * The emergency stop. It goes out at every call, and its outcome is told wherever the user is by then. Tells whether
 * it has stopped the robot, of several slides only once.
 */
export async function stopRobot() {
  const order = ++sent;
  const stopping = isDone(robotApi.requestDamping());
  // Between the two, the robot may have got up for the task's next step.
  if (dropTask()) robotApi.requestDamping().catch((error) => console.warn("[stop] not stopped again", error));
  useStops.setState(({ unanswered }) => ({ unanswered: unanswered + 1 }));
  const isStopped = await stopping;
  useStops.setState(({ unanswered, done }) => ({ unanswered: unanswered - 1, done: done + Number(isStopped) }));

  // The robot was stopped since this one was sent: it has nothing new to tell, least of all a failure.
  if (order <= told) return false;
  if (!isStopped) {
    toastApi.error(i18n.t("common.components.emergencyStopSlider.stopFailed"));
    return false;
  }
  told = sent;
  toastApi.success(i18n.t("common.components.emergencyStopSlider.stopSuccess"));
  useStops.setState({ isTold: true });
  endRuns("onStop");
  return true;
}

/** While the robot is asked to end what it does, as by a stop. Gives back what is called once it has answered. */
export function holdStill() {
  useStops.setState(({ unanswered }) => ({ unanswered: unanswered + 1 }));
  return () => useStops.setState(({ unanswered }) => ({ unanswered: unanswered - 1 }));
}

/** Lets a job find out later whether a stop has ended it; stops that are still unanswered are waited for. */
export function watchStops() {
  const { done } = useStops.getState();
  return async () => {
    await until(useStops, ({ unanswered }) => unanswered === 0);
    return useStops.getState().done > done;
  };
}
