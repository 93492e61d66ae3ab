import { useSharedValue } from "react-native-reanimated";

import { atRest, type Push } from "./push";

/** No finger holds the pad. */
export const FREE = -1;

/** One pad as the display thread knows it; offsets in layout units. */
export function usePad() {
  return {
    /** The identifier of the touch that holds it. */
    touch: useSharedValue(FREE),
    offsetX: useSharedValue(0),
    offsetY: useSharedValue(0),
    /** Where the push points, in radians, 0 to the right, growing clockwise. */
    angle: useSharedValue(0),
    isActive: useSharedValue(0),
    push: useSharedValue<Push>(atRest),
  };
}

export type Pad = ReturnType<typeof usePad>;
