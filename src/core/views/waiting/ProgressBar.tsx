import { Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles, inRow } from "@/core/design/designStyles";

export type ProgressBarProps = {
  /** 0 to 100. */
  progress: number;
  /** Colour of the empty track. */
  bgColor?: string;
  showPercentage?: boolean;
};

export function ProgressBar({ progress, bgColor = colors.background, showPercentage = true }: ProgressBarProps) {
  const styles = useStyles();
  const bar = { role: "progressbar", "aria-valuemin": 0, "aria-valuemax": 100, "aria-valuenow": progress } as const;
  return (
    <View style={styles.row}>
      <View {...bar} style={[styles.track, { backgroundColor: bgColor }]}>
        <View style={[styles.fill, { width: `${progress}%` }]} />
      </View>
      {showPercentage && <Text style={styles.percentage}>{Math.round(progress)}%</Text>}
    </View>
  );
}

const useStyles = designStyles({
  row: { ...inRow, gap: 12 },
  track: { flex: 1, height: 8, borderRadius: 4, overflow: "hidden" },
  fill: { height: 8, borderRadius: 4, backgroundColor: colors.text },
  percentage: { minWidth: 50, fontSize: 18, lineHeight: 26, fontVariant: ["tabular-nums"], color: colors.text },
});
