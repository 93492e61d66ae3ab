import { create } from "zustand";

/** The kinds of works in the dance library, which shows one kind at a time. */
export type DanceFilter = "choreograph" | "imitate" | "manual";

export const usePendingDanceFilter = create<{ pending?: DanceFilter }>(() => ({}));

/**
 * Call this after a work was stored: when the user opens the dance library next, it shows this kind, and clears the
 * value.
 */
export const setPendingDanceFilter = (pending?: DanceFilter) => usePendingDanceFilter.setState({ pending });
