import { createContext, type ReactNode, use, useEffect, useState } from "react";

/** The time until a new view is drawn. */
const DRAWN_MS = 50;
/** After this time, a double tap is over, and so is a tap that was meant for the previous view. */
const PRESSES_MS = DRAWN_MS + 300;
/** After this time, the user has seen what a press will do, such as moving the robot. */
const MOVES_MS = DRAWN_MS + 1_000;

const AcceptsPressesContext = createContext(true);
/** Whether buttons that move the robot accept presses. */
export const AcceptsMovesContext = createContext(true);
/** True while the robot is being stopped, by this app or with its gamepad. */
export const IsStoppingContext = createContext(false);

type PressGuardProps = {
  isInFront?: boolean;
  children: ReactNode;
};

/**
 * Surrounds content that appears as a whole, such as a screen, a dialog or a step. Whenever the content comes to the
 * front, its buttons ignore presses for a moment: a press on a button that has just appeared under the finger is a
 * mistake. Sliders and joystick pads work at once, since a stop must never wait.
 */
export function PressGuard({ isInFront = true, children }: PressGuardProps) {
  const acceptsPresses = useHasLasted(isInFront, PRESSES_MS);
  const acceptsMoves = useHasLasted(isInFront, MOVES_MS);
  return (
    <AcceptsPressesContext value={acceptsPresses && use(AcceptsPressesContext)}>
      <AcceptsMovesContext value={acceptsMoves && use(AcceptsMovesContext)}>{children}</AcceptsMovesContext>
    </AcceptsPressesContext>
  );
}

/** Whether the calling button accepts presses yet. A button that moves the robot stays locked for longer. */
export function useAcceptsPresses(movesRobot = false) {
  // The button itself may be new in a view that has been visible for a while.
  const isSeen = useHasLasted(movesRobot, MOVES_MS);
  return movesRobot ? isSeen && use(AcceptsMovesContext) : use(AcceptsPressesContext);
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
