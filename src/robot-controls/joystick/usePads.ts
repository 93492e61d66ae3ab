import { useEffect, useState } from "react";
import { useSharedValue } from "react-native-reanimated";

import { DESIGN_METRICS, useDesignScale } from "@/core/design/useDesignScale";

import { createPadTouches, UNTOUCHED, type PadLayout, type PadListeners } from "./createPadTouches";
import {
  noPush,
  CAPTURE_RADIUS,
  GEAR_RING_RADII,
  PAD_DEAD_ZONE,
  PAD_RADIUS,
  padCentres,
  type PadSide,
  type Push,
} from "./push";

type Rules = Pick<PadLayout, "isOpen" | "hasGears">;

/** The two pads and the fingers on them. Only the listeners of the first render are used. */
export function usePads(rules: Rules, listeners: PadListeners) {
  const scale = useDesignScale();
  const [height, setHeight] = useState(scale.scaledHeight(DESIGN_METRICS.baseHeight));
  const latest = padLayoutOn(height, scale, rules);
  const layout = useSharedValue(latest);
  useEffect(() => layout.set(latest), [layout, latest]);
  const pads = { left: usePad(), right: usePad() };
  const [touches] = useState(() => createPadTouches(pads, layout, listeners));
  return { ...touches, pads, setHeight };
}

/** The state of a pad on the UI thread. Offsets are in layout pixels. */
const usePad = () => ({
  /** The id of the touch that moves the pad. */
  touch: useSharedValue(UNTOUCHED),
  offsetX: useSharedValue(0),
  offsetY: useSharedValue(0),
  /** The direction of the push, in radians clockwise from the right. */
  angle: useSharedValue(0),
  isActive: useSharedValue(0),
  push: useSharedValue<Push>(noPush),
});
export type Pad = ReturnType<typeof usePad>;

type Scale = ReturnType<typeof useDesignScale>;

/** The distance from the pads to the lower edge does not depend on the height of the screen. */
function padLayoutOn(height: number, { scaledWidth, scaledHeight }: Scale, rules: Rules): PadLayout {
  const centreOf = (side: PadSide) => ({
    x: scaledWidth(padCentres[side].x),
    y: height - scaledHeight(DESIGN_METRICS.baseHeight - padCentres[side].y),
  });
  return {
    ...rules,
    centres: { left: centreOf("left"), right: centreOf("right") },
    capture: scaledWidth(CAPTURE_RADIUS),
    reach: {
      radius: scaledWidth(PAD_RADIUS),
      deadZone: scaledWidth(PAD_DEAD_ZONE),
      gears: [scaledWidth(GEAR_RING_RADII[0]), scaledWidth(GEAR_RING_RADII[1])],
    },
  };
}
