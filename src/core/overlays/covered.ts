import { createContext, use } from "react";

/** What covers a view: a dialog, a sheet or a menu, or something that fills the screen. */
export type CoveredBy = "nothing" | "dialog" | "screen";
export const CoverContext = createContext<CoveredBy>("nothing");

/** Whether any overlay covers the calling view. */
export const useIsCovered = () => use(CoverContext) !== "nothing";

/**
 * False if another screen covers the screen of the view, or if the overlay of the view was closed. All overlays that
 * the view has opened then disappear.
 */
export const InFrontContext = createContext(true);
