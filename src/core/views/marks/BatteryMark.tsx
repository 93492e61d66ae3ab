import Svg, { Path, Rect } from "react-native-svg";

import { colors } from "@/core/design/colors";
import { useDesignScale } from "@/core/design/useDesignScale";

type BatteryMarkProps = {
  /** 0 to 100. While the level is unknown, the battery is drawn empty. */
  percent?: number;
  isCharging?: boolean;
  size?: number;
};

/** A battery that shows its level: red up to 20 %, green while charging. */
export function BatteryMark({ percent = 0, isCharging = false, size = 28 }: BatteryMarkProps) {
  const side = useDesignScale().scaledWidth(size);
  const level = percent > 0 ? Math.min(Math.max(0.15 * percent, 2), 15) : 0;
  const color = isCharging ? colors.go : percent <= 20 ? colors.stop : colors.text;
  return (
    <Svg width={side} height={side} viewBox="0 0 28 28">
      <Rect x={2.5} y={8} width={20} height={12} rx={3.6} fill="none" stroke={colors.muted} strokeWidth={1.75} />
      <Path d="M25.2 12.2v3.6" stroke={colors.muted} strokeWidth={2} strokeLinecap="round" />
      {level > 0 && <Rect x={5} y={10.5} width={level} height={7} rx={Math.min(1.6, level / 2)} fill={color} />}
    </Svg>
  );
}
