import { View } from "react-native";
import Svg, { Circle, Path } from "react-native-svg";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { useDesignScale } from "@/core/design/useDesignScale";

const COLUMN = 380;
const GAP = 56;
const HEIGHT = 80;

/** From the trigger to the head of each branch. */
export function Fan({ count }: { count: number }) {
  const { scaledWidth, scaledHeight } = useDesignScale();
  const width = count * COLUMN + (count - 1) * GAP;
  const middle = width / 2;
  const ends = Array.from({ length: count }, (_, i) => i * (COLUMN + GAP) + COLUMN / 2);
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
      <Circle cx={middle} cy={0} r={3.5} fill={colors.ground} stroke={colors.faint} />
    </Svg>
  );
}

/** From one card to the next. */
export const Line = () => <View style={useStyles().line} />;

const useStyles = designStyles({
  line: { width: 1, height: 120, backgroundColor: colors.faint },
});
