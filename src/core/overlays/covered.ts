import { createContext, use } from "react";

export const CoveredContext = createContext(false);

/** Whether something else lies over the calling view by now: a dialog, a sheet, whatever opened by itself. */
export const useIsCovered = () => use(CoveredContext);
