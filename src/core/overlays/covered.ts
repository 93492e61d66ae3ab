import { createContext, use } from "react";

export const CoveredContext = createContext(false);

/** Whether something else lies over the calling view by now: a dialog, a sheet, whatever opened by itself. */
export const useIsCovered = () => use(CoveredContext);

/** Whether the screen that a view belongs to is in front; always for what stands beside the screens. */
export const InFrontContext = createContext(true);
