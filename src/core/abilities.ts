import { type ProductLine, resolveProductLineFromAccid, resolveRobotTypeFromAccid, useProductLine } from "./robotTypes";

type Abilities = {
  hasGamepad: boolean;
  /** Besides the normal one. */
  hasGaits: boolean;
  hasLight: boolean;
  hasConfiguration: boolean;
  /** Talks with people, who may speak through the tablet. */
  hasVoice: boolean;
  hasSmartTasks: boolean;
  /** From videos, and taught by hand. */
  learnsMotions: boolean;
  /** Lies down by itself when its battery is almost empty. */
  hasLowPowerMode: boolean;
};

/** What sets the product lines apart. Their pictures and texts stand with the screens that show them. */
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

/** Of the robot with this id; without one, of the line that the user chose or last joined. */
export const abilitiesOf = (accid?: string) => abilities[resolveProductLineFromAccid(resolveRobotTypeFromAccid(accid))];
export const useAbilities = (accid?: string) => abilities[useProductLine(accid)];
