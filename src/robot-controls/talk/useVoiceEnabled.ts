import { useState } from "react";

import { pause, useFlow } from "@/core/flow";
import { until } from "@/core/until";
import { useWhile } from "@/core/useWhile";
import { robotApi, useRobotStore, useWebSocket } from "@/robot-link";

const POLL_MS = 3_000;
/** In milliseconds: how long the robot may take to answer a poll. */
const ANSWER_MS = 2_500;

/**
 * Whether the robot's voice is on. While `isAsked`, this polls the robot. Without internet access, the robot is asked
 * only once.
 */
export function useVoiceEnabled(isAsked: boolean) {
  const { isConnected } = useWebSocket();
  const [isEnabled, setIsEnabled] = useState(false);
  const polling = useFlow(async (step) => {
    step.atEnd(() => setIsEnabled(false));
    for (;;) {
      const next = pause(POLL_MS);
      try {
        const { data } = await step(robotApi.boundTo(step).requestVoiceConfig(ANSWER_MS));
        const enabled = data.agent_response?.data?.enabled;
        if (typeof enabled === "boolean") setIsEnabled(enabled);
      } catch (error) {
        console.warn("[voice-floating] poll voice config failed", error);
      }
      await step(next);
      await step(until(useRobotStore, ({ robot }) => robot.internetOnline === "1"));
    }
  });
  useWhile(isAsked && isConnected, polling);
  return isEnabled;
}
