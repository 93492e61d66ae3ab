import { createContext, type ReactNode, use, useEffect, useState } from "react";

/** Until what appears is drawn. */
const DRAWN = 50;
/** A second tap, or one already on its way, is over by then. */
const PRESSES = DRAWN + 300;
/** By then, the user has seen what his press will do, such as move the robot. */
const MOVES = DRAWN + 1_000;

const PressContext = createContext(true);
/** False where no button may set the robot moving. */
export const MoveContext = createContext(true);
/** True from a stop until the robot has answered it. */
export const StopContext = createContext(false);

type AppearingProps = {
  isInFront?: boolean;
  /** What stood there until now was the same, but about something else: a press that was meant for that comes later. */
  looksAlike?: boolean;
  children: ReactNode;
};

/**
 * Stands round what appears as a whole: a screen, a dialog, a step. Nobody has meant to press what has only just come up
 * under a finger, so for a moment touches miss its buttons, whenever it comes to the front. Sliders and pads work at
 * once: a stop must never wait.
 */
export function Appearing({ isInFront = true, looksAlike = false, children }: AppearingProps) {
  const takesPresses = useHasLasted(isInFront, looksAlike ? MOVES : PRESSES);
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
