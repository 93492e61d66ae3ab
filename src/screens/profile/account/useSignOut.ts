import { leadToSignIn } from "@/core/session/leadToSignIn";
import { useRobotStore, useWebSocket } from "@/robot-link";

/** Lets go of the robot and of the user. */
export function useSignOut() {
  const { disconnect } = useWebSocket();
  return () => {
    if (useRobotStore.getState().robot.isConnected) disconnect();
    leadToSignIn();
  };
}
