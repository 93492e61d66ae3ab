import { create } from "zustand";

/** The kinds of works in the dance library, which shows one kind at a time. */
export type DanceFilter = "choreograph" | "imitate" | "manual";

export const usePendingDanceFilter = create<{ pending?: DanceFilter }>(() => ({}));

/** Call this after a work was stored: when the user next opens the dance library, it shows the works of this kind. */
export const setPendingDanceFilter = (pending?: DanceFilter) => usePendingDanceFilter.setState({ pending });
