import { createStoredStore } from "@/platform/createStoredStore";

export const ROBOT_ZEFRA = "HU_Q72_01";
export const ROBOT_ZEFRA_Q73 = "HU_Q73_01";
export const ROBOT_ZEFRA_Q74 = "HU_Q74_01";
export const ROBOT_PEMKO = "HU_W84_01";
export const ROBOT_ZEFRA_TYPES = [ROBOT_ZEFRA, ROBOT_ZEFRA_Q73, ROBOT_ZEFRA_Q74];
export const DEFAULT_ROBOT_TYPE = ROBOT_ZEFRA_Q73;

export function isZefraRobotType(type = "") {
  const id = type.trim().toUpperCase();
  return ROBOT_ZEFRA_TYPES.some((zefra) => id.startsWith(zefra));
}

/**
 * The app offers the product lines in this order. `type` stands for the whole line as long as no robot is connected.
 * `has` recognises a robot by its type or id.
 */
export const productLines = {
  zefra: { name: "Zefra", type: ROBOT_ZEFRA_Q73, has: isZefraRobotType },
  pemko: { name: "Pemko", type: ROBOT_PEMKO, has: (id: string) => id.trim().startsWith(ROBOT_PEMKO) },
};
export type ProductLine = keyof typeof productLines;
export const PRODUCT_LINES = Object.keys(productLines) as ProductLine[];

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

/** A robot's id starts with its type. */
export const resolveRobotTypeFromAccid = (accid?: string) => accid?.slice(0, 9) || selectedType();

const lineOf = (id: string) => PRODUCT_LINES.find((line) => productLines[line].has(id));

/** The product line of a robot type or id. An unknown robot counts as a Pemko. */
export const resolveProductLineFromAccid = (accid = "") => lineOf(accid) ?? "pemko";

/** Whether the robot belongs to a known product line. */
export const isZefraOrPemkoHuAccid = (accid: string) => lineOf(accid) !== undefined;

/** The product line of the robot with this id. Without an id, the line that was chosen or connected most recently. */
export const useProductLine = (accid?: string): ProductLine =>
  useRobotTypeStore(({ selectedRobotType }) => resolveProductLineFromAccid(accid || selectedRobotType));
