import type { Pictures } from "./picture";
import { home } from "./scenes/home";

/** Every picture of the app, by the folder of assets/ that it lies in. */
export const rooms: Record<string, Pictures> = { home };
