import { resolveRobotTypeFromAccid } from "@/core/robotTypes";
import { useUserStore } from "@/core/useUserStore";
import { useRobotStore } from "@/robot-link";

const robotTypeIn = ({ robot }: ReturnType<typeof useRobotStore.getState>) => resolveRobotTypeFromAccid(robot.accid);
/** The phone number or e-mail address with which the user has signed in, or "". */
const userIdIn = ({ phonenumber }: ReturnType<typeof useUserStore.getState>) => phonenumber?.trim() ?? "";

export const useOwner = () => ({ robotType: useRobotStore(robotTypeIn), userId: useUserStore(userIdIn) });
export const ownerNow = () => ({
  robotType: robotTypeIn(useRobotStore.getState()),
  userId: userIdIn(useUserStore.getState()),
});
