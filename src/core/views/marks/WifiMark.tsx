import Svg, { Circle, Path } from "react-native-svg";

import { colors } from "@/core/design/colors";
import { useDesignScale } from "@/core/design/useDesignScale";

const arcs = ["M11.3 17.9a4 4 0 0 1 5.4 0", "M8 14.4a8.8 8.8 0 0 1 12 0", "M4.7 10.9a13.6 13.6 0 0 1 18.6 0"];

type WifiMarkProps = {
  /** How many arcs are lit, 0 to 3. */
  arcs: number;
  /** There is no network: the dot below the arcs is dimmed, too. */
  isOff?: boolean;
};

export function WifiMark({ arcs: lit, isOff = false }: WifiMarkProps) {
  const side = useDesignScale().scaledWidth(28);
  const colorOf = (isLit: boolean) => (isLit && !isOff ? colors.text : colors.pressed);
  return (
    <Svg width={side} height={side} viewBox="0 0 28 28">
      {arcs.map((arc, i) => (
        <Path key={arc} d={arc} fill="none" stroke={colorOf(i < lit)} strokeWidth={2.1} strokeLinecap="round" />
      ))}
      <Circle cx={14} cy={21.3} r={1.7} fill={colorOf(true)} />
    </Svg>
  );
}
