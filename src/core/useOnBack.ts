import { useEffect, useEffectEvent } from "react";

import { onBack } from "@/platform/onBack";

/** While `isActive`, the back button calls `back` instead of leaving the screen. */
export function useOnBack(isActive: boolean, back: () => void) {
  const handleBack = useEffectEvent(back);
  useEffect(() => (isActive ? onBack(() => handleBack()) : undefined), [isActive]);
}
