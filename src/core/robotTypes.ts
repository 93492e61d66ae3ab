import { createStoredStore } from "@/platform/createStoredStore";

export const ROBOT_ZEFRA = "HU_Q72_01";
export const ROBOT_ZEFRA_Q73 = "HU_Q73_01";
export const ROBOT_ZEFRA_Q74 = "HU_Q74_01";
export const ROBOT_PEMKO = "HU_W84_01";
export const ROBOT_ZEFRA_TYPES = [ROBOT_ZEFRA, ROBOT_ZEFRA_Q73, ROBOT_ZEFRA_Q74];
export const DEFAULT_ROBOT_TYPE = ROBOT_ZEFRA_Q73;

export type ProductLine = "zefra" | "pemko";

type RobotTypeState = { selectedRobotType: string; setSelectedRobotType(type: string): void };

export const useRobotTypeStore = createStoredStore<RobotTypeState>(
  "robot-type-storage",
  { saved: ["selectedRobotType"] },
  (set) => ({
    selectedRobotType: DEFAULT_ROBOT_TYPE,
    setSelectedRobotType: (type) => set({ selectedRobotType: type.trim() || DEFAULT_ROBOT_TYPE }),
  }),
);

const selectedType = () => useRobotTypeStore.getState().selectedRobotType;

/** A robot's id begins with its type. */
export const resolveRobotTypeFromAccid = (accid?: string) => accid?.slice(0, 9) || selectedType();

export function isZefraRobotType(type = "") {
  const id = type.trim().toUpperCase();
  return ROBOT_ZEFRA_TYPES.some((zefra) => id.startsWith(zefra));
}

/** Of a type or a robot's id; whatever is not a Zefra counts as a Pemko. */
export const resolveProductLineFromAccid = (accid?: string): ProductLine =>
  isZefraRobotType(accid) ? "zefra" : "pemko";

export const isZefraOrPemkoHuAccid = (accid: string) => isZefraRobotType(accid) || accid.trim().startsWith(ROBOT_PEMKO);

/** Of the robot with this id; without one, the line that the user chose or last joined. For what is drawn. */
export const useProductLine = (accid?: string): ProductLine =>
  useRobotTypeStore(({ selectedRobotType }) => resolveProductLineFromAccid(accid || selectedRobotType));
