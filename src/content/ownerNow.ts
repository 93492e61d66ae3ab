import { resolveRobotTypeFromAccid } from "@/core/robotTypes";
import { useUserStore } from "@/core/useUserStore";
import { useRobotStore } from "@/robot-link";

const robotTypeIn = ({ robot }: ReturnType<typeof useRobotStore.getState>) => resolveRobotTypeFromAccid(robot.accid);
/** As they sign in; "" while nobody is signed in. */
const userIdIn = ({ phonenumber }: ReturnType<typeof useUserStore.getState>) => phonenumber?.trim() ?? "";

/** Whose works count, and for which type of robot. */
export const useOwner = () => ({ robotType: useRobotStore(robotTypeIn), userId: useUserStore(userIdIn) });
export const ownerNow = () => ({
  robotType: robotTypeIn(useRobotStore.getState()),
  userId: userIdIn(useUserStore.getState()),
});
