import type { ReactNode } from "react";
import { StyleSheet, Text, View, type ViewStyle } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles, inRow } from "@/core/design/designStyles";

import type { TimelineSegment } from "../tracks/track";
import { timelinePercent } from "./timelinePercent";
import type { DrawnRange } from "./useTimelineView";

export type TrackView<Item> = {
  segments: TimelineSegment<Item>[];
  selectedId?: string;
  drawn: DrawnRange;
  /** Where the ruler ends, in seconds. */
  end: number;
  /** True while a piece of material is being dragged to this track. */
  isTarget: boolean;
  style: ViewStyle;
};

type TrackProps<Item> = TrackView<Item> & {
  nameOf: (item: Item) => string;
  emptyText: string;
  /** The style of each segment, which includes its height. */
  segmentStyle: ViewStyle;
  children: (segment: TimelineSegment<Item>) => ReactNode;
};

/** A track, with only those segments that are in view. */
export function Track<Item extends { id: string }>(props: TrackProps<Item>) {
  const { segments, nameOf, selectedId, drawn, end, isTarget, emptyText, style, segmentStyle, children } = props;
  const styles = useStyles();
  const isDrawn = ({ startTime, duration }: TimelineSegment<Item>) =>
    startTime < drawn.to && startTime + duration >= drawn.from;
  return (
    <View style={[styles.track, style]}>
      <View style={[styles.background, { width: timelinePercent(end) }, isTarget && styles.target]} />
      {segments.length === 0 && <Text style={[styles.empty, isTarget && styles.targetText]}>{emptyText}</Text>}
      {segments.filter(isDrawn).map((segment) => (
        <View
          key={segment.item.id}
          style={[
            styles.segment,
            segmentStyle,
            { left: timelinePercent(segment.startTime), width: timelinePercent(segment.duration) },
          ]}
          aria-label={nameOf(segment.item)}
          aria-selected={segment.item.id === selectedId}
        >
          {children(segment)}
          {segment.item.id === selectedId && <View style={styles.chosen} />}
        </View>
      ))}
    </View>
  );
}

const useStyles = designStyles({
  track: { position: "absolute", left: 0, width: "100%", justifyContent: "center" },
  background: { position: "absolute", left: 0, top: 0, bottom: 0, backgroundColor: colors.well },
  target: { backgroundColor: "#1B4A43" },
  empty: { position: "absolute", left: 8, width: 200, fontSize: 14, lineHeight: 22, color: colors.muted },
  targetText: { color: colors.text },
  segment: { ...inRow, position: "absolute", borderRadius: 4, overflow: "hidden" },
  chosen: { ...StyleSheet.absoluteFill, borderWidth: 2, borderRadius: 4, borderColor: "#FFFFFF" },
});
