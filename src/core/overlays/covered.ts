import { createContext, use } from "react";

/** What covers a view: a dialog, a sheet or a menu, or something that fills the screen. */
export type CoveredBy = "nothing" | "dialog" | "screen";
export const CoverContext = createContext<CoveredBy>("nothing");

/** Whether any overlay covers the calling view. */
export const useIsCovered = () => use(CoverContext) !== "nothing";

/** Whether the view's screen is in front. Always true for views outside of screens. */
export const InFrontContext = createContext(true);
