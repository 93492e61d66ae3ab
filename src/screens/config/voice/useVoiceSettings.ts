import { useRef, useState } from "react";

import { pause, useFlow } from "@/core/flow";
import { useWhile } from "@/core/useWhile";
import { useRobotStore } from "@/robot-link";
import { useReading } from "@/robot-link/useReading";

import { useVoiceSwitches } from "./useVoiceSwitches";
import { useWakeWord } from "./useWakeWord";

const POLL_MS = 3_000;
/** Shorter than `POLL_MS`, so that no two polls wait at the same time. */
const POLL_ANSWER_MS = 2_500;

/** The voice settings of the connected robot. */
export function useVoiceSettings() {
  /** The panel is mounted again when the robot's id becomes known. Before that, nothing is read. */
  const isKnown = useRobotStore(({ robot }) => robot.accid !== "");
  const isOnline = useRobotStore(({ robot }) => robot.isConnected && robot.internetOnline === "1");
  const [isLoading, setIsLoading] = useState(true);
  const isLoaded = useRef(false);
  const switches = useVoiceSwitches();
  const wakeWord = useWakeWord();

  useReading(async (step) => {
    if (isLoaded.current) return;
    setIsLoading(true);
    const loaded = await step(Promise.all([switches.load(step), wakeWord.load(step)]));
    isLoaded.current = loaded.every(Boolean);
    setIsLoading(false);
  }, isKnown);

  const polling = useFlow(async (step) => {
    for (;;) {
      await step(pause(POLL_MS));
      void switches.load(step, POLL_ANSWER_MS);
    }
  });
  useWhile(isOnline, polling);

  return { isLoading, switches, wakeWord };
}
