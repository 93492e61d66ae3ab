import { type ReactNode, use, useId, useLayoutEffect } from "react";

import { InFrontContext } from "@/core/overlays/covered";

import { useVisibleSliders } from "./visibleSliders";

/**
 * Keeps buttons that stop the robot above everything else, as long as their screen is in front. The buttons set their
 * own position in the window. React contexts are not available inside.
 */
export function AboveOverlays({ children }: { children: ReactNode }) {
  const id = useId();
  const isInFront = use(InFrontContext);
  useLayoutEffect(() => {
    if (isInFront) useVisibleSliders.setState(({ onTop }) => ({ onTop: { ...onTop, [id]: children } }));
  }, [id, isInFront, children]);
  useLayoutEffect(() => {
    if (!isInFront) return;
    return () => useVisibleSliders.setState(({ onTop: { [id]: _gone, ...onTop } }) => ({ onTop }));
  }, [id, isInFront]);
  return null;
}
