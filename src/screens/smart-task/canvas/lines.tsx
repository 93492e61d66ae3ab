import { View } from "react-native";
import Svg, { Circle, Path } from "react-native-svg";

import { colors } from "@/core/design/colors";
import { useDesignScale } from "@/core/design/useDesignScale";

/** The width of a branch, and the gap between two branches. In design pixels. */
export const COLUMN_WIDTH = 380;
export const COLUMN_GAP = 56;
const HEIGHT = 80;

/** The lines from the trigger to the head of each branch. */
export function BranchLines({ count }: { count: number }) {
  const { scaledWidth, scaledHeight } = useDesignScale();
  const width = count * COLUMN_WIDTH + (count - 1) * COLUMN_GAP;
  const middle = width / 2;
  const ends = Array.from({ length: count }, (_, i) => i * (COLUMN_WIDTH + COLUMN_GAP) + COLUMN_WIDTH / 2);
  const bend = 0.55 * HEIGHT;
  return (
    <Svg
      width={scaledWidth(width)}
      height={scaledHeight(HEIGHT)}
      viewBox={`0 0 ${width} ${HEIGHT}`}
      preserveAspectRatio="none"
    >
      {ends.map((x) => (
        <Path
          key={x}
          d={`M${middle} 0C${middle} ${bend} ${x} ${HEIGHT - bend} ${x} ${HEIGHT}`}
          fill="none"
          stroke={colors.faint}
        />
      ))}
      <Circle cx={middle} cy={4} r={3.5} fill={colors.background} stroke={colors.faint} />
    </Svg>
  );
}

/** The line from one card to the next. */
export function Line({ length = 120 }: { length?: number }) {
  const { scaledHeight } = useDesignScale();
  return <View style={{ width: 1, height: scaledHeight(length), backgroundColor: colors.faint }} />;
}

/** The line to the button that adds an action at the end. */
export function DashedLine() {
  const { scaledHeight } = useDesignScale();
  const height = scaledHeight(40);
  return (
    <Svg width={1} height={height}>
      <Path d={`M.5 0V${height}`} stroke={colors.faint} strokeDasharray="6 6" />
    </Svg>
  );
}
