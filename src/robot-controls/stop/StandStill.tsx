import { type ReactNode, useEffect, useState } from "react";

import { MoveContext, StopContext } from "@/core/overlays/Appearing";
import { onLimp } from "@/robot-link";

import { useStops } from "./stops";

/**
 * Stands round the whole app: until the robot has answered a stop, no button sets it moving. A stop at its gamepad is one,
 * too.
 */
export function StandStill({ children }: { children: ReactNode }) {
  const isAnswered = useStops(({ unanswered }) => unanswered === 0);
  const isFalling = useIsFalling();
  return (
    <StopContext value={!isAnswered || isFalling}>
      <MoveContext value={isAnswered}>{children}</MoveContext>
    </StopContext>
  );
}

/** Only for a moment: whoever asks about a robot that lies there already, means that. */
function useIsFalling() {
  const [isFalling, setIsFalling] = useState(false);
  useEffect(
    () =>
      onLimp(() => {
        setIsFalling(true);
        setTimeout(() => setIsFalling(false), 100);
      }),
    [],
  );
  return isFalling;
}
