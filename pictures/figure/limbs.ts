import { arm } from "./arm";
import { leg } from "./leg";
import { sides } from "./skeleton";
import type { Skin } from "./skin";

/** Arms and legs, which all figures share; from near by, `isFine` gives every finger its own shape. */
export const limbs = (skin: Skin, isFine: boolean) =>
  sides.flatMap(([side, s]) => [...arm({ skin, isFine, side, s }), ...leg({ skin, isFine, side, s })]);
