import { LinearGradient } from "expo-linear-gradient";
import { StyleSheet, View } from "react-native";
import { GestureDetector } from "react-native-gesture-handler";
import Animated from "react-native-reanimated";
import { useStore } from "zustand";

import { colors } from "@/core/design/colors";
import { designStyles, bordered } from "@/core/design/designStyles";
import { useDesignScale } from "@/core/design/useDesignScale";

import type { Editor } from "../createEditor";
import type { Selection } from "../tracks/createTracks";
import { actionSegmentsOf, audioSegmentsOf, trackSeconds } from "../tracks/track";
import { AudioTrack } from "./AudioTrack";
import { LABEL_WIDTH, Ruler, rulerEndOf } from "./Ruler";
import { useTimelineView } from "./useTimelineView";
import { VideoTrack } from "./VideoTrack";

type TimelineProps = {
  editor: Editor;
  /** In design pixels. */
  width: number;
  /** The track to which a piece of material is being dragged. */
  target?: Selection["track"];
};

/** The distance of each track from the top of the timeline, and the track's height, in design pixels. */
const rows = { music: { top: 58.5, height: 40 }, actions: { top: 122.5, height: 64 } };

/** The timeline with both tracks. The tracks move, and the playhead stays in the middle. */
export function Timeline({ editor: { tracks, playback }, width, target }: TimelineProps) {
  const styles = useStyles();
  const { scaledWidth, scaledHeight } = useDesignScale();
  const { music, actions, selected } = useStore(tracks.store);
  const songs = audioSegmentsOf(music);
  const clips = actionSegmentsOf(actions);
  const duration = Math.max(trackSeconds(songs), trackSeconds(clips));

  /** Selects the clip that was tapped. A tap on the selected clip or on an empty place clears the selection. */
  function select(time: number, y: number, zoom: number) {
    const isOn = ({ top, height }: typeof rows.music) => y >= scaledHeight(top) && y < scaledHeight(top + height);
    if (!isOn(rows.music) && !isOn(rows.actions)) return;
    const track = isOn(rows.music) ? "music" : "actions";
    // A very short clip counts as six design pixels wide, so that a finger can hit it.
    const shortest = scaledWidth(6) / zoom;
    const hit = (track === "music" ? songs : clips).find(
      ({ startTime, duration }) => time >= startTime && time < startTime + Math.max(duration, shortest),
    );
    tracks.select(hit && hit.item.id !== selected?.id ? { track, id: hit.item.id } : undefined);
  }
  const { gesture, style, drawn } = useTimelineView({
    playback,
    duration,
    width: scaledWidth(width),
    labelWidth: scaledWidth(LABEL_WIDTH),
    onTap: select,
  });
  const end = duration > 0 ? rulerEndOf(duration, drawn.step) : drawn.to;
  const viewOf = (track: Selection["track"]) => ({
    drawn,
    end,
    isTarget: target === track,
    selectedId: selected?.track === track ? selected.id : undefined,
  });
  return (
    <GestureDetector gesture={gesture}>
      <View style={[styles.panel, { width: scaledWidth(width) }]} nativeID="timeline">
        <LinearGradient style={StyleSheet.absoluteFill} colors={target ? backgrounds.target : backgrounds.usual} />
        <Animated.View style={[styles.content, style]}>
          <Ruler {...drawn} end={end} />
          <AudioTrack {...viewOf("music")} style={styles.music} segments={songs} />
          <VideoTrack {...viewOf("actions")} style={styles.actions} segments={clips} />
        </Animated.View>
        <LinearGradient
          style={styles.fade}
          start={{ x: 0, y: 0 }}
          end={{ x: 1, y: 0 }}
          colors={["#101218", "#10121800"]}
        />
        <View style={styles.playhead} />
        <View style={styles.knob} />
        <View style={[styles.edge, !!target && styles.targetEdge]} />
      </View>
    </GestureDetector>
  );
}

const backgrounds = { usual: ["#14161D", "#0C0D12"], target: ["#14181E", "#0C0F13"] } as const;

const useStyles = designStyles({
  panel: { height: 247, borderTopLeftRadius: 16, overflow: "hidden" },
  content: { position: "absolute", left: 0, top: 0, height: 247, pointerEvents: "none" },
  music: rows.music,
  actions: rows.actions,
  fade: { position: "absolute", left: 0, top: 0, bottom: 0, width: 32, pointerEvents: "none" },
  playhead: {
    position: "absolute",
    left: "50%",
    top: 26,
    bottom: 0,
    width: 2,
    marginLeft: -1,
    borderRadius: 1,
    backgroundColor: "#FFFFFF",
    pointerEvents: "none",
  },
  knob: {
    position: "absolute",
    left: "50%",
    top: 26,
    square: 10,
    marginLeft: -5,
    borderRadius: 5,
    backgroundColor: "#FFFFFF",
    pointerEvents: "none",
  },
  // On the right and at the bottom, the edge is outside the screen.
  edge: {
    ...bordered,
    position: "absolute",
    left: 0,
    right: -2,
    top: 0,
    bottom: -2,
    borderTopLeftRadius: 16,
    pointerEvents: "none",
  },
  targetEdge: { borderWidth: 2, borderColor: colors.go },
});
