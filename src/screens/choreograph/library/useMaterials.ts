import { useOfficialMaterial } from "@/content/lists/useOfficialLists";
import { useRobotAbilities } from "@/robot-link";

import { useMineWorks } from "./useMineWorks";

/** Everything that choreographies can contain, except songs. */
export function useMaterials() {
  const { learnsMotions } = useRobotAbilities();
  return {
    dance: useOfficialMaterial("dances"),
    action: useOfficialMaterial("motions"),
    choreography: useMineWorks("choreography"),
    video_imitation: useMineWorks("video_imitation", learnsMotions),
  };
}

export type Materials = ReturnType<typeof useMaterials>;
