import { type ProductLine, resolveProductLineFromAccid, resolveRobotTypeFromAccid, useProductLine } from "./robotTypes";

type Abilities = {
  hasGamepad: boolean;
  /** The user can choose a gait other than the normal one. */
  hasGaits: boolean;
  hasLight: boolean;
  hasConfiguration: boolean;
  /** The robot talks with people. They can also speak to it through the tablet. */
  hasVoice: boolean;
  hasSmartTasks: boolean;
  /** The robot learns motions from videos, and when a person guides its limbs. */
  learnsMotions: boolean;
  /** The robot lies down by itself when its battery is almost empty. */
  hasLowPowerMode: boolean;
};

/** What the product lines can do. Their pictures and texts are kept with the screens that show them. */
const abilities: Record<ProductLine, Abilities> = {
  zefra: {
    hasGamepad: true,
    hasGaits: true,
    hasLight: true,
    hasConfiguration: true,
    hasVoice: true,
    hasSmartTasks: true,
    learnsMotions: true,
    hasLowPowerMode: true,
  },
  pemko: {
    hasGamepad: false,
    hasGaits: false,
    hasLight: false,
    hasConfiguration: false,
    hasVoice: false,
    hasSmartTasks: false,
    learnsMotions: false,
    hasLowPowerMode: false,
  },
};

/** Without an id, these are the abilities of the product line that was chosen or connected most recently. */
export const abilitiesOf = (accid?: string) => abilities[resolveProductLineFromAccid(resolveRobotTypeFromAccid(accid))];
export const useAbilities = (accid?: string) => abilities[useProductLine(accid)];
