import { createContext, use } from "react";

/** What covers a view: a dialog, a sheet or a menu, or something that fills the screen. */
export type CoveredBy = "nothing" | "dialog" | "screen";
export const CoverContext = createContext<CoveredBy>("nothing");

export const useIsCovered = () => use(CoverContext) !== "nothing";

/**
 * False if another screen covers that of the view, or if the overlay around the view is closed. All overlays that the
 * view has opened then disappear.
 */
export const InFrontContext = createContext(true);
