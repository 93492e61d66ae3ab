import Music from "lucide-react-native/icons/music";
import X from "lucide-react-native/icons/x";
import { StyleSheet, Text, View } from "react-native";
import { Gesture, GestureDetector } from "react-native-gesture-handler";
import { scheduleOnRN } from "react-native-worklets";

import { usePreviewPlayer } from "@/content/preview/usePreviewPlayer";
import { formatTime } from "@/content/works/durations";
import type { WorkItem } from "@/content/works/WorkItem";
import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { useDesignScale } from "@/core/design/useDesignScale";
import { Overlay } from "@/core/overlays/Overlay";
import { Icon } from "@/core/views/Icon";
import { Pause, Play } from "@/core/views/icons/drawnIcons";
import { Touchable } from "@/core/views/Touchable";
import { MediaView } from "@/platform/MediaView";
import { useTranslation } from "@/texts";

import { shortenInside } from "../music/shortenInside";

/** What is played: the films of a work, one after the other, or a song. */
export type PreviewMaterial = { kind: "video" | "audio"; work: WorkItem };

type MaterialPreviewModalProps = {
  material?: PreviewMaterial;
  /** Its address may have expired. */
  onRefused: () => void;
  onClose: () => void;
};

/** Plays a piece of material over the editor, before it is laid anywhere. */
export const MaterialPreviewModal = ({ material, ...on }: MaterialPreviewModalProps) =>
  material && <OpenPreview key={material.work.key} material={material} {...on} />;

function OpenPreview({ material: { kind, work }, onRefused, onClose }: Required<MaterialPreviewModalProps>) {
  const styles = useStyles();
  const { t } = useTranslation();
  const preview = usePreviewPlayer(work, { autoPlay: true, staysAtEnd: true, onRefused });
  const { player, currentTime, duration, isPlaying, togglePlay, seek } = preview;
  const isSong = kind === "audio";
  return (
    <Overlay isOpen label={work.name} onClose={onClose}>
      <View style={styles.place} pointerEvents="box-none">
        <View style={styles.frame}>
          {isSong ? (
            <View style={styles.song}>
              <View style={styles.note}>
                <Icon of={Music} size={40} />
              </View>
              <Text style={styles.title} numberOfLines={1}>
                {shortenInside(work.name)}
              </Text>
            </View>
          ) : (
            <MediaView style={styles.film} media={player} />
          )}
          <View style={styles.bar}>
            <Touchable
              aria-label={t(isPlaying ? "console.dance.pausePlay" : "console.dance.playPreview")}
              hitSlop={8}
              onPress={togglePlay}
            >
              <Icon of={isPlaying ? Pause : Play} size={22} />
            </Touchable>
            <Text style={styles.time}>{formatTime(currentTime)}</Text>
            <TapBar part={duration > 0 ? currentTime / duration : 0} onTap={(part) => seek(part * duration)} />
            <Text style={[styles.time, styles.total]}>{formatTime(duration)}</Text>
          </View>
          <View style={styles.edge} />
        </View>
        <Touchable style={styles.cross} aria-label={t("common.close")} hitSlop={12} onPress={onClose}>
          <Icon of={X} size={20} />
        </Touchable>
      </View>
    </Overlay>
  );
}

const TRACK_WIDTH = 502;

/** Leads to where it is tapped. */
function TapBar({ part, onTap }: { part: number; onTap: (part: number) => void }) {
  const styles = useStyles();
  const width = useDesignScale().scaledWidth(TRACK_WIDTH);
  const tap = Gesture.Tap().onEnd(({ x }) => scheduleOnRN(onTap, Math.min(Math.max(x / width, 0), 1)));
  return (
    <GestureDetector gesture={tap}>
      <View style={styles.tapArea} role="slider" aria-valuenow={Math.round(part * 100)}>
        <View style={styles.track}>
          <View style={[styles.done, { width: `${Math.min(part, 1) * 100}%` }]} />
        </View>
      </View>
    </GestureDetector>
  );
}

const useStyles = designStyles({
  place: { ...StyleSheet.absoluteFill, alignItems: "center", justifyContent: "center" },
  frame: { width: 700, height: 393, borderRadius: 12, overflow: "hidden", backgroundColor: "#000000" },
  film: { position: "absolute", left: 0, top: 0, width: 700, height: 393 },
  song: { ...StyleSheet.absoluteFill, alignItems: "center", justifyContent: "center", gap: 26, paddingBottom: 40 },
  note: {
    square: 80,
    alignItems: "center",
    justifyContent: "center",
    borderRadius: 40,
    backgroundColor: colors.control,
  },
  title: { maxWidth: 430, fontSize: 20, lineHeight: 28, fontWeight: "500", color: colors.text },
  bar: {
    position: "absolute",
    left: 16,
    bottom: 16,
    width: 668,
    height: 34,
    flexDirection: "row",
    alignItems: "center",
    justifyContent: "center",
    gap: 16,
    borderRadius: 10,
    backgroundColor: `${colors.ground}B3`,
  },
  time: {
    minWidth: 34,
    fontSize: 16,
    lineHeight: 24,
    fontWeight: "500",
    fontVariant: ["tabular-nums"],
    color: colors.text,
  },
  total: { fontWeight: "400", color: colors.body },
  tapArea: { width: TRACK_WIDTH, height: 34, justifyContent: "center" },
  track: { height: 4, borderRadius: 2, overflow: "hidden", backgroundColor: "#F5F5F540" },
  done: { height: 4, backgroundColor: colors.text },
  edge: {
    ...StyleSheet.absoluteFill,
    borderWidth: 1,
    borderRadius: 12,
    borderColor: "#F5F5F533",
    pointerEvents: "none",
  },
  cross: { position: "absolute", left: 998, top: 171, square: 24, alignItems: "center", justifyContent: "center" },
});
