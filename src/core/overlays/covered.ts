import { createContext, use } from "react";

/** What covers a view: a dialog, a sheet or a menu, or something that fills the screen. */
export type CoveredBy = "nothing" | "dialog" | "screen";
export const CoverContext = createContext<CoveredBy>("nothing");

/** Whether any overlay covers the calling view. */
export const useIsCovered = () => use(CoverContext) !== "nothing";

/**
 * Whether the screen of the view is in front, and its overlay, if there is one, is open. Otherwise, all overlays that
 * the view has opened disappear.
 */
export const InFrontContext = createContext(true);
