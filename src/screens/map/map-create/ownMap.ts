import { create } from "zustand";

/**
 * The id of the robot that is mapping for this app, even if the user has left the screen meanwhile. Any other map may be
 * that of another tablet: "Cancel" does not discard it, and the user is asked before it is saved.
 */
export const useOwnMap = create<{ accid?: string }>(() => ({}));
/** Call this when a robot is not mapping. Another tablet may have saved the map, and may start the next one. */
export const forgetOwnMap = (accid: string) =>
  void (useOwnMap.getState().accid === accid && useOwnMap.setState({ accid: undefined }));
