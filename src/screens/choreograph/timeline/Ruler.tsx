import { Fragment } from "react";
import { Text, View } from "react-native";

import { formatClock } from "@/content/works/durations";
import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";

import { timelinePercent } from "./timelinePercent";
import type { DrawnRange } from "./useTimelineView";

export const LABEL_WIDTH = 46;

/** The time at which the ruler ends. This is one to two steps after the end of the choreography. */
export const rulerEndOf = (duration: number, step: number) =>
  Math.max(duration, Math.ceil(duration / step) * step + step);

/** A label at each step, and a dot between two labels. */
export function Ruler({ from, to, step, end }: DrawnRange & { end: number }) {
  const styles = useStyles();
  const first = Math.floor(from / step);
  const last = Math.floor(Math.min(to, end) / step + 1e-6);
  return Array.from({ length: Math.max(last - first + 1, 1) }, (_, i) => {
    const time = (first + i) * step;
    return (
      <Fragment key={time}>
        <Text style={[styles.label, { left: timelinePercent(time) }]}>{formatClock(time)}</Text>
        {time < end && <View style={[styles.dot, { left: timelinePercent(time + step / 2) }]} />}
      </Fragment>
    );
  });
}

const useStyles = designStyles({
  label: {
    position: "absolute",
    top: 2,
    width: LABEL_WIDTH,
    marginLeft: -LABEL_WIDTH / 2,
    fontSize: 14,
    lineHeight: 22,
    fontWeight: "500",
    fontVariant: ["tabular-nums"],
    textAlign: "center",
    color: colors.muted,
  },
  dot: { position: "absolute", top: 12, width: 2, height: 2, borderRadius: 1, backgroundColor: colors.muted },
});
