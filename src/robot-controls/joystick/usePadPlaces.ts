import { useState } from "react";

import { DESIGN_METRICS, useDesignScale } from "@/core/design/useDesignScale";

import { CAPTURE_RADIUS, GEAR_RING_RADII, PAD_DEAD_ZONE, PAD_RADIUS, padCentres, type PadSide } from "./push";

/** Where the pads lie on this screen, in layout units: as many from its lower edge as in the design. */
export function usePadPlaces() {
  const { scaledWidth, scaledHeight } = useDesignScale();
  const [height, setHeight] = useState(scaledHeight(DESIGN_METRICS.baseHeight));
  const centreOf = (side: PadSide) => ({
    x: scaledWidth(padCentres[side].x),
    y: height - scaledHeight(DESIGN_METRICS.baseHeight - padCentres[side].y),
  });
  return {
    setHeight,
    centres: { left: centreOf("left"), right: centreOf("right") },
    capture: scaledWidth(CAPTURE_RADIUS),
    reach: {
      radius: scaledWidth(PAD_RADIUS),
      deadZone: scaledWidth(PAD_DEAD_ZONE),
      gears: [scaledWidth(GEAR_RING_RADII[0]), scaledWidth(GEAR_RING_RADII[1])] as const,
    },
  };
}
