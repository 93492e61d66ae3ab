import { create } from "zustand";

import { pause } from "@/core/flow";
import { until } from "@/core/until";
import { recorder } from "@/platform/recorder";
import { useRobotStore } from "@/robot-link";

import { createTalk, type TalkState } from "./createTalk";
import { panelApi } from "./panelApi";
import { idleBars } from "./samples";

export const useTalk = create<TalkState>(() => ({ isRecording: false, bars: idleBars }));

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
});
