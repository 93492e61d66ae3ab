import { use, useEffect, useEffectEvent } from "react";

import { CoverContext } from "./overlays/covered";
import { useOnLeave } from "./useOnLeave";

/** Calls `hide` once nobody sees the calling view any more: its screen was left, or something fills the screen. */
export function useOnHidden(hide: () => void) {
  useOnLeave(hide);
  const isCovered = use(CoverContext) === "screen";
  const handleHide = useEffectEvent(hide);
  useEffect(() => {
    if (isCovered) handleHide();
  }, [isCovered]);
}
