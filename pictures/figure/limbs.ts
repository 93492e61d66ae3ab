import { arm } from "./arm";
import { leg } from "./leg";
import { sides } from "./skeleton";
import type { Skin } from "./skin";

/** The arms and legs of all figures. For close pictures, `isFine` gives every finger its own shape. */
export const limbs = (skin: Skin, isFine: boolean) =>
  sides.flatMap(([side, s]) => [...arm({ skin, isFine, side, s }), ...leg({ skin, isFine, side, s })]);
