import { createContext, use } from "react";

/** What lies over a view by now: a dialog, sheet or menu, or something that fills the screen. */
export type Cover = "nothing" | "dialog" | "screen";
export const CoverContext = createContext<Cover>("nothing");

/** Whether something else lies over the calling view by now: a dialog, a sheet, whatever opened by itself. */
export const useIsCovered = () => use(CoverContext) !== "nothing";

/** Whether the screen that a view belongs to is in front; always for what stands beside the screens. */
export const InFrontContext = createContext(true);
