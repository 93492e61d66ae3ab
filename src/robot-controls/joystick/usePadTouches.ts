import { useEffect, useState } from "react";
import { useSharedValue } from "react-native-reanimated";

import { createPadTouches, type Ground, type PadListeners } from "./createPadTouches";
import { usePad } from "./usePad";
import { usePadPlaces } from "./usePadPlaces";

/** The two pads and the fingers on them. The first listeners are kept. */
export function usePadTouches(hasGears: boolean, listeners: PadListeners) {
  const pads = { left: usePad(), right: usePad() };
  const { setHeight, ...places } = usePadPlaces();
  const ground = useSharedValue<Ground>({ hasGears, ...places });
  useEffect(() => ground.set({ hasGears, ...places }), [ground, hasGears, places]);
  const [touches] = useState(() => createPadTouches(pads, ground, listeners));
  return { ...touches, pads, setHeight };
}
