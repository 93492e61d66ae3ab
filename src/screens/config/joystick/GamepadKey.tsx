import { View } from "react-native";
import Svg, { Path, Text as Letters } from "react-native-svg";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";

const round = "M10 1A9 9 0 1 1 9.9 1Z";
/** The outline of each button on a drawing 20 high, and what stands on it. */
const keys = {
  shoulder1: {
    width: 26.25,
    d: "M11 1H22A3 3 0 0 1 25 4V16A3 3 0 0 1 22 19H4A3 3 0 0 1 1 16V11A10 10 0 0 1 11 1Z",
    sign: "1",
  },
  shoulder2: {
    width: 26.25,
    d: "M15 1H4A3 3 0 0 0 1 4V16A3 3 0 0 0 4 19H22A3 3 0 0 0 25 16V11A10 10 0 0 0 15 1Z",
    sign: "2",
  },
  plus1: { width: 20, d: round, sign: "+1" },
  plus2: { width: 20, d: round, sign: "+2" },
  m: { width: 20, d: round, sign: "M" },
  circleDown: { width: 20, d: `${round}M10 5.5V14M6.5 10.8L10 14.3L13.5 10.8`, sign: "" },
};

/** A button of the gamepad, within a line of text. */
export function GamepadKey({ of }: { of: keyof typeof keys }) {
  const styles = useStyles();
  const { width, d, sign } = keys[of];
  return (
    <View style={[styles.key, width > 20 && styles.wideKey]}>
      <Svg width="100%" height="100%" viewBox={`0 0 ${width} 20`}>
        <Path d={d} fill="none" stroke={colors.text} strokeWidth={1.5} strokeLinecap="round" strokeLinejoin="round" />
        <Letters
          x={width / 2}
          y={13.6}
          textAnchor="middle"
          fontFamily="Inter"
          fontSize={10}
          fontWeight="600"
          fill={colors.text}
        >
          {sign}
        </Letters>
      </Svg>
    </View>
  );
}

const useStyles = designStyles({
  // Stands on the line of the letters, which are lower.
  key: { width: 20, height: 20, transform: [{ translateY: 4 }] },
  wideKey: { width: 26.25 },
});
