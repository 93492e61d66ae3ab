import type { ReactNode } from "react";

import { MoveContext, StopContext } from "@/core/overlays/Appearing";

import { useStops } from "./stops";

/** Stands round the whole app: until the robot has answered a stop, no button sets it moving. */
export function StandStill({ children }: { children: ReactNode }) {
  const isAnswered = useStops(({ unanswered }) => unanswered === 0);
  return (
    <StopContext value={!isAnswered}>
      <MoveContext value={isAnswered}>{children}</MoveContext>
    </StopContext>
  );
}
