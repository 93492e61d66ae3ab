import { LinearGradient } from "expo-linear-gradient";
import { Image, StyleSheet, Text, View } from "react-native";

import { coverOf } from "@/content/works/covers";
import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { useProductLine } from "@/core/robotTypes";
import { LitImage } from "@/core/views/LitImage";

import { type ActionTrackItem, nameOfAction, type TimelineSegment } from "../tracks/track";
import type { Drawn } from "./useTimelineView";

type VideoTrackProps = { segments: TimelineSegment<ActionTrackItem>[]; selectedId?: string; drawn: Drawn };

/** The robot's actions that are in view. */
export const VideoTrack = ({ segments, selectedId, drawn }: VideoTrackProps) =>
  segments
    .filter(({ startTime, duration }) => startTime < drawn.to && startTime + duration >= drawn.from)
    .map(({ item, startTime, duration }) => (
      <Clip key={item.id} item={item} startTime={startTime} duration={duration} isSelected={item.id === selectedId} />
    ));

/** It draws nothing anew while the timeline only moves. */
function Clip({ item, startTime, duration, isSelected }: TimelineSegment<ActionTrackItem> & { isSelected: boolean }) {
  const styles = useStyles();
  return (
    <View
      style={[styles.clip, { left: `${startTime}%`, width: `${duration}%` }]}
      aria-label={nameOfAction(item)}
      aria-selected={isSelected}
    >
      <Face item={item} />
      <View style={[styles.edge, isSelected && styles.chosen]} />
    </View>
  );
}

function Face({ item }: { item: ActionTrackItem }) {
  const styles = useStyles();
  const { thumbnailUri } = item;
  const line = useProductLine();
  return (
    <>
      <View style={styles.picture}>
        <LitImage style={styles.image} of={coverOf(line, nameOfAction(item))} resizeMode="cover" />
        {!!thumbnailUri && (
          <Image style={[styles.image, styles.own]} source={{ uri: thumbnailUri }} resizeMode="cover" />
        )}
        <LinearGradient
          style={styles.fade}
          start={{ x: 0, y: 0 }}
          end={{ x: 1, y: 0 }}
          colors={[`${colors.raised}00`, colors.raised]}
        />
      </View>
      <Text style={styles.name} numberOfLines={1}>
        {nameOfAction(item)}
      </Text>
    </>
  );
}

const useStyles = designStyles({
  clip: {
    position: "absolute",
    top: 4,
    // One whose length nobody knows is performed, too.
    minWidth: 1,
    height: 56,
    flexDirection: "row",
    alignItems: "center",
    borderRadius: 4,
    overflow: "hidden",
    backgroundColor: colors.raised,
  },
  picture: { width: 50, height: 56 },
  image: { width: 50, height: 56 },
  own: { position: "absolute" },
  fade: { position: "absolute", right: 0, top: 0, bottom: 0, width: 16 },
  name: { flex: 1, marginLeft: 4, marginRight: 2, fontSize: 11, lineHeight: 15, fontWeight: "500", color: colors.text },
  // Parts neighbours.
  edge: { ...StyleSheet.absoluteFill, borderWidth: 1, borderRadius: 4, borderColor: colors.well },
  chosen: { borderWidth: 2, borderColor: "#FFFFFF" },
});
