import { createStoredStore } from "@/platform/createStoredStore";

type VoiceQuickEntryState = { enabled: boolean; setEnabled(enabled: boolean): void };

/** Whether screens show the floating button with which the user talks to the robot. */
export const useVoiceQuickEntryStore = createStoredStore<VoiceQuickEntryState>(
  "voice-quick-entry-storage",
  { saved: ["enabled"] },
  (set) => ({ enabled: true, setEnabled: (enabled) => set({ enabled }) }),
);
