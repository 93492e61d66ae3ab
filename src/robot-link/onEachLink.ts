import { useRobotStore } from "./useRobotStore";

/** Calls back each time that a robot has reported over a new link, and gives back what ends that. */
export function onEachLink(heed: (accid: string) => unknown) {
  let known = "";
  function look({ robot }: ReturnType<typeof useRobotStore.getState>) {
    // With the link the battery is forgotten: once it is known, the robot has reported anew.
    const now = robot.isConnected && robot.battery !== "" ? robot.accid : "";
    if (now === known) return;
    known = now;
    if (now) heed(now);
  }
  look(useRobotStore.getState());
  return useRobotStore.subscribe(look);
}
