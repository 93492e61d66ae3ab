import { type ReactNode, useEffect, useState } from "react";

import { AcceptsMovesContext, IsStoppingContext } from "@/core/overlays/PressGuard";
import { onLimp } from "@/robot-link";

import { useStops } from "./stops";

/**
 * Surrounds the whole app. While a stop is unanswered, no button can move the robot. Dialogs that would move the robot
 * are cancelled, even if the robot was stopped with its gamepad.
 */
export function StopGuard({ children }: { children: ReactNode }) {
  const isAnswered = useStops(({ unanswered }) => unanswered === 0);
  const isFalling = useIsFalling();
  return (
    <IsStoppingContext value={!isAnswered || isFalling}>
      <AcceptsMovesContext value={isAnswered}>{children}</AcceptsMovesContext>
    </IsStoppingContext>
  );
}

/**
 * True only for a moment after the robot goes limp. A dialog that opens later, while the robot lies there, must
 * stay open.
 */
function useIsFalling() {
  const [isFalling, setIsFalling] = useState(false);
  useEffect(() => onLimp(() => setIsFalling(true)), []);
  useEffect(() => {
    if (!isFalling) return;
    const timer = setTimeout(() => setIsFalling(false), 100);
    return () => clearTimeout(timer);
  }, [isFalling]);
  return isFalling;
}
