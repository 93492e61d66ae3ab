import { useAbilities } from "@/core/abilities";

import { useRobotStore } from "./useRobotStore";

/** The abilities of the connected robot. Until a robot has reported its id, the chosen product line counts. */
export const useRobotAbilities = () => useAbilities(useRobotStore(({ robot }) => robot.accid));
