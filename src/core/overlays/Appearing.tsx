import { createContext, type ReactNode, use, useEffect, useState } from "react";

/** Until what appears is drawn. */
const DRAWN = 50;
/** A second tap, or one already on its way, is over by then. */
const PRESSES = DRAWN + 300;
/** By then, the user has seen what it is that will move the robot. */
const MOVES = DRAWN + 1_000;

const PressContext = createContext(true);
/** False where no button may set the robot moving. */
export const MoveContext = createContext(true);
/** True from a stop until the robot has answered it. */
export const StopContext = createContext(false);

/**
 * Stands round what appears as a whole: a screen, a dialog, a step. Nobody has meant to press what has only just come up
 * under a finger, so for a moment touches miss its buttons, whenever it comes to the front. Sliders and pads work at
 * once: a stop must never wait.
 */
export function Appearing({ isInFront = true, children }: { isInFront?: boolean; children: ReactNode }) {
  const takesPresses = useHasLasted(isInFront, PRESSES);
  const takesMoves = useHasLasted(isInFront, MOVES);
  return (
    <PressContext value={takesPresses && use(PressContext)}>
      <MoveContext value={takesMoves && use(MoveContext)}>{children}</MoveContext>
    </PressContext>
  );
}

/** Whether a press on the calling button can be meant by now. One that sets the robot moving needs a longer look. */
export function useTakesPresses(setsMoving = false) {
  // Such a button may also come up in the middle of what has long been seen.
  const isSeen = useHasLasted(setsMoving, MOVES);
  return setsMoving ? isSeen && use(MoveContext) : use(PressContext);
}

function useHasLasted(isTrue: boolean, ms: number) {
  const [hasLasted, setHasLasted] = useState(false);
  useEffect(() => {
    if (!isTrue) return;
    const timer = setTimeout(() => setHasLasted(true), ms);
    return () => {
      clearTimeout(timer);
      setHasLasted(false);
    };
  }, [isTrue, ms]);
  return isTrue && hasLasted;
}
