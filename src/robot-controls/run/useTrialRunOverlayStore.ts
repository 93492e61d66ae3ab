import { create } from "zustand";

type TrialRunOverlayState = {
  /** Overlays that screens show for their own runs. */
  activeCount: number;
  /** The app-wide overlay stays away. */
  globalSuppressed: boolean;
  registerOverlay(): void;
  unregisterOverlay(): void;
  /** For four seconds: a run that was just ended is still reported for a while. */
  suppressGlobalOverlay(): void;
  releaseGlobalOverlay(): void;
};

const SUPPRESSION = 4_000;

let releaseTimer: ReturnType<typeof setTimeout>;

/** How the overlays of the screens and the app-wide one agree on who covers a run. */
export const useTrialRunOverlayStore = create<TrialRunOverlayState>()((set, get) => ({
  activeCount: 0,
  globalSuppressed: false,
  registerOverlay: () => set(({ activeCount }) => ({ activeCount: activeCount + 1 })),
  unregisterOverlay: () => set(({ activeCount }) => ({ activeCount: Math.max(activeCount - 1, 0) })),
  suppressGlobalOverlay() {
    clearTimeout(releaseTimer);
    releaseTimer = setTimeout(get().releaseGlobalOverlay, SUPPRESSION);
    set({ globalSuppressed: true });
  },
  releaseGlobalOverlay() {
    clearTimeout(releaseTimer);
    set({ globalSuppressed: false });
  },
}));
