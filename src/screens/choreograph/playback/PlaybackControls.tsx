import { LinearGradient } from "expo-linear-gradient";
import Scissors from "lucide-react-native/icons/scissors";
import Trash2 from "lucide-react-native/icons/trash-2";
import { StyleSheet, Text, View, type ViewStyle } from "react-native";
import { useStore } from "zustand";

import { formatClock } from "@/content/works/durations";
import { colors, gradients } from "@/core/design/colors";
import { bordered, centered, designStyles, inRow, clockText } from "@/core/design/designStyles";
import { toastApi } from "@/core/overlays/toastApi";
import { IconButton } from "@/core/views/controls/IconButton";
import { Icon } from "@/core/views/Icon";
import { PauseIcon, PlayIcon } from "@/core/views/icons/drawnIcons";
import { Touchable } from "@/core/views/Touchable";
import { useTranslation } from "@/texts";

import type { Editor } from "../createEditor";
import { actionSegmentsOf, audioSegmentsOf, trackSeconds } from "../tracks/track";

/** The tolerance is needed because the sum of the clips' lengths may be slightly too small. */
const wholeSeconds = (time: number) => Math.floor(time + 1e-6);

/** The current time, the play button, and the buttons that cut and delete clips. */
export function PlaybackControls({ editor: { tracks, playback }, style }: { editor: Editor; style: ViewStyle }) {
  const styles = useStyles();
  const { t } = useTranslation();
  const { music, actions, selected } = useStore(tracks.store);
  const second = useStore(playback.store, ({ time }) => wholeSeconds(time));
  const isPlaying = useStore(playback.store, (state) => state.isPlaying);
  const total = Math.max(trackSeconds(audioSegmentsOf(music)), trackSeconds(actionSegmentsOf(actions)));
  const hasSong = selected?.track === "music";

  const cut = () =>
    hasSong
      ? tracks.cut(playback.store.getState().time)
      : toastApi.info(t("choreograph.playback.selectAudioOnTrackFirst"));
  const remove = () =>
    selected ? tracks.removeSelected() : toastApi.info(t("choreograph.playback.selectSegmentFirst"));
  return (
    <View style={[styles.bar, style]}>
      <View style={styles.times}>
        <Text style={styles.now}>{formatClock(second)}</Text>
        <Text style={styles.all}>/</Text>
        <Text style={[styles.all, styles.total]}>{formatClock(wholeSeconds(total))}</Text>
      </View>
      <View style={styles.middle}>
        <Touchable
          style={[styles.play, total === 0 && styles.off]}
          aria-label={t(isPlaying ? "common.dance.pausePlay" : "common.dance.playPreview")}
          disabled={total === 0}
          onPress={playback.togglePlay}
        >
          <LinearGradient
            style={[StyleSheet.absoluteFill, styles.disc]}
            colors={[gradients.dialog[0], colors.raised]}
          />
          <Icon of={isPlaying ? PauseIcon : PlayIcon} size={26} />
        </Touchable>
      </View>
      <View style={styles.edits}>
        <IconButton icon={Scissors} size={20} label={t("choreograph.playback.cut")} isDimmed={!hasSong} onPress={cut} />
        <IconButton icon={Trash2} size={20} label={t("common.delete")} isDimmed={!selected} onPress={remove} />
      </View>
    </View>
  );
}

const useStyles = designStyles({
  bar: { ...inRow, height: 56, justifyContent: "space-between" },
  times: { ...inRow, gap: 10 },
  now: { ...clockText, minWidth: 42 },
  all: { fontSize: 16, lineHeight: 24, color: colors.muted },
  total: { minWidth: 42, fontVariant: ["tabular-nums"], textAlign: "center" },
  middle: { ...centered, ...StyleSheet.absoluteFill, pointerEvents: "box-none" },
  play: { ...centered, square: 48 },
  off: { opacity: 0.4 },
  disc: { ...bordered, borderRadius: 24 },
  edits: { flexDirection: "row", gap: 8, marginRight: -4 },
});
