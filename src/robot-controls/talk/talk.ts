import { create } from "zustand";

import { pause } from "@/core/flow";
import { until } from "@/core/until";
import { createStoredStore } from "@/platform/createStoredStore";
import { recorder } from "@/platform/recorder";
import { useRobotStore } from "@/robot-link";
import { onEachLink } from "@/robot-link/onEachLink";

import { createTalk, type TalkState } from "./createTalk";
import { panelApi } from "./panelApi";
import { idleBars } from "./samples";

export const useTalk = create<TalkState>(() => ({ isRecording: false, bars: idleBars }));

/** Those whose microphone this app has switched off, and not on again: it may have been closed in mid-sentence. */
const useDeafRobots = createStoredStore("deaf-robots-storage", { saved: ["robots"] }, () => ({
  robots: [] as string[],
}));

/** All buttons share it. */
export const talk = createTalk({
  recorder,
  panel: panelApi,
  isConnected: () => useRobotStore.getState().robot.isConnected,
  async linkIsBack() {
    // A drop may show here later than in a failed call.
    await pause(1_000);
    await until(useRobotStore, ({ robot }) => robot.isConnected);
  },
  onChange: (change) => useTalk.setState(change),
  onDeaf(isDeaf) {
    const { accid } = useRobotStore.getState().robot;
    const others = useDeafRobots.getState().robots.filter((robot) => robot !== accid);
    useDeafRobots.setState({ robots: isDeaf ? [...others, accid] : others });
  },
});

/** Each robot that was left deaf hears again as soon as the app reaches it. */
export const watchHearing = () =>
  onEachLink(async (accid) => {
    await until(useDeafRobots, ({ _hasHydrated }) => _hasHydrated);
    if (useDeafRobots.getState().robots.includes(accid)) await talk.hearAgain();
  });
