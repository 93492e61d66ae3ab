import { useEffect, useEffectEvent, useRef, useState } from "react";

import { useFlow } from "@/core/flow";
import { robotApi, useRobotStore } from "@/robot-link";
import { useReading } from "@/robot-link/useReading";

import { useVoiceSwitches } from "./useVoiceSwitches";
import { useWakeWord } from "./useWakeWord";

const POLL_MS = 3_000;
/** Shorter than `POLL_MS`, so that no two polls wait at the same time. */
const POLL_ANSWER_MS = 2_500;

/** The voice settings of the connected robot. */
export function useVoice() {
  const isKnown = useRobotStore(({ robot }) => robot.accid !== "");
  const isOnline = useRobotStore(({ robot }) => robot.isConnected && robot.internetOnline === "1");
  const [isLoading, setIsLoading] = useState(true);
  const isUpToDate = useRef(false);
  /** Makes sure that the settings are read again over the next link. */
  const markOutdated = () => void (isUpToDate.current = false);
  const switches = useVoiceSwitches(markOutdated);
  const wakeWord = useWakeWord(markOutdated);

  useReading(async (step) => {
    if (isUpToDate.current) return;
    setIsLoading(true);
    const api = robotApi.boundTo(step);
    const loaded = await step(Promise.all([switches.load(api), wakeWord.load(api)]));
    isUpToDate.current = loaded.every(Boolean);
    setIsLoading(false);
  }, isKnown);

  const polling = useFlow(async (step) => void (await step(switches.load(robotApi.boundTo(step), POLL_ANSWER_MS))));
  const poll = useEffectEvent(() => polling.run());
  useEffect(() => {
    if (!isOnline) return;
    const timer = setInterval(poll, POLL_MS);
    return () => clearInterval(timer);
  }, [isOnline]);

  return { isLoading, switches, wakeWord };
}
