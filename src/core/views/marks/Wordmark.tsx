import { Text, View } from "react-native";
import Svg, { Circle, Path } from "react-native-svg";

import { colors } from "@/core/design/colors";
import { designStyles, inRow } from "@/core/design/designStyles";
import { useDesignScale } from "@/core/design/useDesignScale";
import { productLines, useProductLine } from "@/core/robotTypes";

/** The logo: an open ring, and the name of the product line. */
export function Wordmark() {
  const styles = useStyles();
  const { scaledWidth } = useDesignScale();
  const line = useProductLine();
  return (
    <View style={styles.row}>
      <Svg width={scaledWidth(36)} height={scaledWidth(36)} viewBox="0 0 36 36">
        <Path
          d="M25.2 9.2A11.5 11.5 0 1 0 28.6 22"
          fill="none"
          stroke={colors.text}
          strokeWidth={3.4}
          strokeLinecap="round"
        />
        <Circle cx={29.3} cy={14.4} r={2.5} fill={colors.go} />
      </Svg>
      <Text style={styles.name}>{productLines[line].name}</Text>
    </View>
  );
}

const useStyles = designStyles({
  row: { ...inRow, gap: 7 },
  name: { fontSize: 25, lineHeight: 36, fontWeight: "600", letterSpacing: 0.4, color: colors.text },
});
