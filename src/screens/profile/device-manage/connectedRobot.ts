import { useRobotStore } from "@/robot-link";

type State = ReturnType<typeof useRobotStore.getState>;

/** Also true while the link to it is lost: it is still the robot that the app belongs to. */
const isConnected =
  (sn?: string) =>
  ({ robot }: State) =>
    !!sn && sn === robot.accid;

export const isConnectedRobot = (sn?: string) => isConnected(sn)(useRobotStore.getState());
export const useIsConnectedRobot = (sn?: string) => useRobotStore(isConnected(sn));
