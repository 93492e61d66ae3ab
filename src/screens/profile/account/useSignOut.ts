import { router } from "expo-router";

import { useUserStore } from "@/core/useUserStore";
import { useRobotStore, useWebSocket } from "@/robot-link";

/** Lets go of the robot, forgets the user on this device and leads to sign-in, from where nothing leads back. */
export function useSignOut() {
  const { disconnect } = useWebSocket({ autoConnect: false });
  return () => {
    if (useRobotStore.getState().robot.isConnected) disconnect();
    useUserStore.getState().clearUser();
    if (router.canDismiss()) router.dismissAll();
    router.replace("/(auth)/login");
  };
}
