import { create } from "zustand";

/** The kinds of own works among which the hub of creations chooses. */
export type DanceFilter = "choreograph" | "imitate" | "manual";

export const usePendingDanceFilter = create<{ pending?: DanceFilter }>(() => ({}));

/** What has just been stored: the hub shows its kind at its next return, once, and then takes it away. */
export const setPendingDanceFilter = (pending?: DanceFilter) => usePendingDanceFilter.setState({ pending });
