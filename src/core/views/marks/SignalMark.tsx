import Svg, { Rect } from "react-native-svg";

import { colors } from "@/core/design/colors";
import { useDesignScale } from "@/core/design/useDesignScale";

/** Four rising bars. `bars` is the number of lit ones. */
export function SignalMark({ bars }: { bars: number }) {
  const side = useDesignScale().scaledWidth(28);
  return (
    <Svg width={side} height={side} viewBox="0 0 28 28">
      {[0, 1, 2, 3].map((i) => (
        <Rect
          key={i}
          x={4 + i * 5.4}
          y={18 - i * 4}
          width={3.6}
          height={5 + i * 4}
          rx={1.6}
          fill={i < bars ? colors.text : colors.pressed}
        />
      ))}
    </Svg>
  );
}
