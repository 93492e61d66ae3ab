/** The kinds of own works among which the hub of creations chooses. */
export type DanceFilter = "choreograph" | "imitate" | "manual";

let pending: DanceFilter | undefined;

/** What has just been stored: the hub shows its kind at its next return. */
export const setPendingDanceFilter = (filter: DanceFilter) => void (pending = filter);

/** Tells it once. */
export function takePendingDanceFilter() {
  const taken = pending;
  pending = undefined;
  return taken;
}
