import { useEffect, useEffectEvent, useState } from "react";

import { pause, type Step, useFlow } from "@/core/flow";
import { until } from "@/core/until";
import { robotApi, useRobotStore, useWebSocket } from "@/robot-link";

const INTERVAL = 3_000;
const ANSWER_MS = 2_500;

/** Whether the robot talks with people. It is asked while `isAsked`: again and again while it is online, else once. */
export function useVoiceEnabled(isAsked: boolean) {
  const { isConnected } = useWebSocket();
  const [isEnabled, setIsEnabled] = useState(false);

  async function read(step: Step) {
    try {
      const { data } = await step(robotApi.until(step).requestVoiceConfig(ANSWER_MS));
      const enabled = data.agent_response?.data?.enabled;
      if (typeof enabled === "boolean") setIsEnabled(enabled);
    } catch (error) {
      if (useRobotStore.getState().robot.isConnected) console.warn("[voice-floating] poll voice config failed", error);
    }
  }
  const poll = useFlow(async (step) => {
    step.atEnd(() => setIsEnabled(false));
    for (;;) {
      const next = pause(INTERVAL);
      await step(read(step));
      await step(next);
      await step(until(useRobotStore, ({ robot }) => robot.internetOnline === "1"));
    }
  });
  const start = useEffectEvent(() => poll.run());
  const { stop } = poll;
  const isOn = isAsked && isConnected;
  useEffect(() => {
    if (!isOn) return;
    start();
    return stop;
  }, [isOn, stop]);
  return isEnabled;
}
