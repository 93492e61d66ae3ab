import { create } from "zustand";

import { createStoredStore } from "@/platform/createStoredStore";
import { recorder } from "@/platform/recorder";
import { robotNow } from "@/robot-link";

import { createTalk, type TalkState } from "./createTalk";
import { panelApi } from "./panelApi";
import { idleBars } from "./samples";

export const useTalk = create<TalkState>(() => ({ isRecording: false, bars: idleBars }));

/**
 * The robots whose microphone this app has switched off, and still has to switch on again. They are stored, since the
 * app may be closed during a recording.
 */
const useMutedRobots = createStoredStore("deaf-robots-storage", { saved: ["robots"] }, () => ({
  robots: [] as string[],
}));

/** Shared by all talk buttons. */
export const talk = createTalk({
  recorder,
  panel: panelApi,
  isConnected: () => robotNow().isConnected,
  onChange: (change) => useTalk.setState(change),
  onMute(isMuted) {
    const { accid } = robotNow();
    const others = useMutedRobots.getState().robots.filter((robot) => robot !== accid);
    useMutedRobots.setState({ robots: isMuted ? [...others, accid] : others });
  },
});

const BETWEEN_TRIES_MS = 3_000;

/** Switches the microphones of muted robots on again as soon as the app reaches them. */
export function watchMutedRobots() {
  const timer = setInterval(() => {
    const robot = robotNow();
    if (robot.isConnected && useMutedRobots.getState().robots.includes(robot.accid)) void talk.unmuteRobot();
  }, BETWEEN_TRIES_MS);
  return () => clearInterval(timer);
}
