import Svg, { Circle, Path } from "react-native-svg";

import { useDesignScale } from "@/core/design/useDesignScale";

/** An exclamation mark in the colour of the fault's level. */
export function FaultTitleIcon({ color, size }: { color: string; size: number }) {
  const side = useDesignScale().scaledWidth(size);
  return (
    <Svg width={side} height={side} viewBox="0 0 24 24" stroke={color} strokeLinecap="round">
      <Circle cx={12} cy={12} r={10} fill={color} fillOpacity={0.18} stroke="none" />
      <Path d="M12 6.5v7" strokeWidth={2} />
      <Path d="M12 17.5h.01" strokeWidth={3} />
    </Svg>
  );
}
