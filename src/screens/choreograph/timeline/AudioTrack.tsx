import { StyleSheet, Text, View } from "react-native";
import Svg, { Path } from "react-native-svg";

import { withoutQuery } from "@/content/storedFiles";
import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";

import { type MusicItem, nameOfMusic, type TimelineSegment } from "../tracks/track";
import type { Drawn } from "./useTimelineView";
import { BARS, buildWaveformPath, getWaveformForSegment } from "./waveform";

type AudioTrackProps = { segments: TimelineSegment<MusicItem>[]; selectedId?: string; drawn: Drawn };

/** The songs that are in view, each with the wave of its file. */
export const AudioTrack = ({ segments, selectedId, drawn }: AudioTrackProps) =>
  segments
    .filter(({ startTime, duration }) => startTime < drawn.to && startTime + duration >= drawn.from)
    .map(({ item, startTime, duration }) => (
      <Song
        key={item.id}
        item={item}
        startTime={startTime}
        duration={duration}
        isSelected={item.id === selectedId}
        start={Math.max(0, drawn.from - startTime) / (duration || 1)}
        end={Math.min(1, (drawn.to - startTime) / (duration || 1))}
      />
    ));

type SongProps = TimelineSegment<MusicItem> & {
  isSelected: boolean;
  /** What of it is drawn, from 0 to 1: a long song, zoomed in, is wider than any screen can hold. */
  start: number;
  end: number;
};

function Song({ item, startTime, duration, isSelected, start, end }: SongProps) {
  const styles = useStyles();
  return (
    <View
      style={[styles.song, { left: `${startTime}%`, width: `${duration}%` }]}
      aria-label={nameOfMusic(item)}
      aria-selected={isSelected}
    >
      <View style={[styles.part, { left: `${start * 100}%`, width: `${(end - start) * 100}%` }]}>
        <Wave seed={seedOf(item)} start={start} end={end} />
      </View>
      <View style={styles.label}>
        <Text style={styles.name} numberOfLines={1}>
          {nameOfMusic(item)}
        </Text>
      </View>
      {isSelected && <View style={styles.chosen} />}
    </View>
  );
}

const HEIGHT = 33;

/** A stored file has a new address with each reply, and the same wave. */
const seedOf = ({ origin, uri, name }: MusicItem) =>
  origin && "work" in origin ? `${origin.work}/${origin.file}` : withoutQuery(uri.trim()) || name;

function Wave({ seed, start, end }: { seed: string; start: number; end: number }) {
  const outline = outlineOf(seed);
  return (
    <Svg
      width="100%"
      height="100%"
      viewBox={`${start * BARS} 0 ${Math.max((end - start) * BARS, 0.01)} ${HEIGHT}`}
      preserveAspectRatio="none"
    >
      <Path d={outline} fill="#18E1D3" />
    </Svg>
  );
}
const outlineOf = (seed: string) => buildWaveformPath(getWaveformForSegment(seed), BARS, HEIGHT, 2);

const useStyles = designStyles({
  song: {
    position: "absolute",
    top: 3.5,
    minWidth: 6,
    height: HEIGHT,
    justifyContent: "center",
    borderRadius: 4,
    overflow: "hidden",
  },
  part: { position: "absolute", top: 0, bottom: 0 },
  label: {
    position: "absolute",
    left: 4,
    paddingHorizontal: 4,
    paddingVertical: 2,
    borderRadius: 4,
    backgroundColor: "rgba(0, 0, 0, 0.35)",
  },
  name: { maxWidth: 100, fontSize: 11, lineHeight: 15, color: colors.text },
  chosen: { ...StyleSheet.absoluteFill, borderWidth: 2, borderRadius: 4, borderColor: "#FFFFFF" },
});
