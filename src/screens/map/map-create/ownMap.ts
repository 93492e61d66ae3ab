import { create } from "zustand";

/**
 * The id of the robot that is mapping for this app, even if the user has left the screen meanwhile. Any other map may be
 * that of another tablet: "Cancel" does not discard it, and the user is asked before it is saved.
 */
export const useOwnMap = create<{ accid?: string }>(() => ({}));
/** In milliseconds: how long after its answer the robot may still report that it is not mapping. */
const REPORT_MS = 3_000;
let claimedAt = -Infinity;
/** Call this when the robot is told to make a map, and again when it has confirmed that. */
export function claimMap(accid: string) {
  claimedAt = performance.now();
  useOwnMap.setState({ accid });
}
export const mayBeginMapping = () => performance.now() < claimedAt + REPORT_MS;
/** Call this when a robot is not mapping. Another tablet may have saved the map, and may start the next one. */
export const forgetOwnMap = (accid: string) =>
  void (useOwnMap.getState().accid === accid && useOwnMap.setState({ accid: undefined }));
