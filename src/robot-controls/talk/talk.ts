import { create } from "zustand";

import { recorder } from "@/platform/recorder";
import { robotNow } from "@/robot-link";

import { createTalk, type TalkState } from "./createTalk";
import { speechApi } from "./speechApi";
import { idleBars } from "./samples";

export const useTalk = create<TalkState>(() => ({ isRecording: false, bars: idleBars }));

/** All talk buttons share this instance, since they use the same microphone. */
export const talk = createTalk({
  recorder,
  panel: speechApi,
  isConnected: () => robotNow().isConnected,
  onChange: (change) => useTalk.setState(change),
});
