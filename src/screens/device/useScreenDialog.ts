import { useState } from "react";

import { useOnLeave } from "@/core/useOnLeave";

/** For a dialog of a screen that can move on by itself: dialogs lie over every screen, so it closes with its own. */
export function useScreenDialog() {
  const [isOpen, setIsOpen] = useState(false);
  useOnLeave(() => setIsOpen(false));
  return { isOpen, open: () => setIsOpen(true), close: () => setIsOpen(false) };
}
