import { useAbilities } from "@/core/abilities";

import { useRobotStore } from "./useRobotStore";

/** The abilities of the connected robot. Until a robot has reported its id, those of the chosen product line. */
export const useRobotAbilities = () => useAbilities(useRobotStore(({ robot }) => robot.accid));
