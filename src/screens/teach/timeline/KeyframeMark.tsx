import { LinearGradient } from "expo-linear-gradient";
import { View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";

type KeyframeMarkProps = {
  /** In layout pixels. */
  left: number;
  /**
   * A mark glows only on the sides with recorded time: not to the left of the first one, nor to the right of the last
   * one.
   */
  isFirst: boolean;
  isLast: boolean;
  /** True for the end of the recording. */
  isEnd: boolean;
};

const clear = `${colors.go}00`;
const glow = `${colors.go}52`;

/** The mark of a keyframe on the track, or of the end of the recording. */
export function KeyframeMark({ left, isFirst, isLast, isEnd }: KeyframeMarkProps) {
  const styles = useStyles();
  return (
    <View style={[styles.place, { left }]}>
      {!isFirst && (
        <LinearGradient style={[styles.glow, styles.before]} start={[0, 0]} end={[1, 0]} colors={[clear, glow]} />
      )}
      {!isLast && (
        <LinearGradient style={[styles.glow, styles.behind]} start={[0, 0]} end={[1, 0]} colors={[glow, clear]} />
      )}
      <View style={[styles.line, (isFirst || isEnd) && styles.wide]} />
    </View>
  );
}

const useStyles = designStyles({
  place: { position: "absolute", top: 89, width: 0, height: 64 },
  glow: { position: "absolute", width: 12, height: 64 },
  before: { right: 0 },
  behind: { left: 0 },
  line: { position: "absolute", left: -1, width: 2, height: 64, borderRadius: 1, backgroundColor: colors.go },
  wide: { left: -2.5, width: 5 },
});
