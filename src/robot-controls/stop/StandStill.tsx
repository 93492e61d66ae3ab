import type { ReactNode } from "react";

import { MoveContext } from "@/core/overlays/Appearing";

import { useStops } from "./stopRobot";

/** Stands round the whole app: until the robot has answered a stop, no button sets it moving. */
export function StandStill({ children }: { children: ReactNode }) {
  const isAnswered = useStops(({ unanswered }) => unanswered === 0);
  return <MoveContext value={isAnswered}>{children}</MoveContext>;
}
