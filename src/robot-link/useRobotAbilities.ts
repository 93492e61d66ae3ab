import { useAbilities } from "@/core/abilities";

import { useRobotStore } from "./useRobotStore";

/** Of the connected robot; of the chosen line while none has told who it is. */
export const useRobotAbilities = () => useAbilities(useRobotStore(({ robot }) => robot.accid));
