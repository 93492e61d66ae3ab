import { resolveRobotTypeFromAccid } from "@/core/robotTypes";
import { useUserStore } from "@/core/useUserStore";
import { useRobotStore } from "@/robot-link";

/** Whose works count by now, and for which type of robot. */
export const ownerNow = () => ({
  robotType: resolveRobotTypeFromAccid(useRobotStore.getState().robot.accid),
  /** As they sign in; "" while nobody is signed in. */
  userId: useUserStore.getState().phonenumber?.trim() ?? "",
});
