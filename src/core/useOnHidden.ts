import { use, useEffect, useEffectEvent } from "react";

import { CoverContext } from "./overlays/covered";
import { useOnLeave } from "./useOnLeave";

/** Calls `hide` when the calling view is no longer visible: its screen was left, or an overlay fills the screen. */
export function useOnHidden(hide: () => void) {
  useOnLeave(hide);
  const isCovered = use(CoverContext) === "screen";
  const handleHide = useEffectEvent(hide);
  useEffect(() => {
    if (isCovered) handleHide();
  }, [isCovered]);
}
