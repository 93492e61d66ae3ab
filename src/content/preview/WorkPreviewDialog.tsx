import X from "lucide-react-native/icons/x";
import type { ReactNode } from "react";
import { ActivityIndicator, Image, StyleSheet, View } from "react-native";

import { colors } from "@/core/design/colors";
import { centered, designStyles } from "@/core/design/designStyles";
import { Overlay } from "@/core/overlays/Overlay";
import { Icon } from "@/core/views/Icon";
import { Touchable } from "@/core/views/Touchable";
import { MediaView } from "@/platform/MediaView";
import { useTranslation } from "@/texts";

import type { WorkItem } from "../works/WorkItem";
import { VideoBar } from "./VideoBar";
import type { PreviewPlayerOptions } from "./usePreviewPlayer";
import { useWorkPreview } from "./useWorkPreview";

type WorkPreviewDialogProps = {
  /** A work with a video. Without a work, the dialog is closed. */
  work?: WorkItem;
  onClose: () => void;
  /** Content on top of the video, such as the name of a song, which has no picture. */
  children?: ReactNode;
} & Pick<PreviewPlayerOptions, "staysAtEnd" | "onRefused">;

/** Plays a work's videos, with its music, over the whole screen. */
export const WorkPreviewDialog = ({ work, ...props }: WorkPreviewDialogProps) =>
  work && <OpenPreview work={work} {...props} />;

function OpenPreview({ work, children, onClose, ...options }: WorkPreviewDialogProps & { work: WorkItem }) {
  const styles = useStyles();
  const { t } = useTranslation();
  const video = useWorkPreview(work, { autoPlay: true, ...options });
  const isAtStart = video.currentTime === 0;
  const { name, posterLocal, posterUri } = work;
  const poster = posterLocal ?? (posterUri ? { uri: posterUri } : undefined);
  return (
    <Overlay isOpen label={name} isDimmed={false} onClose={onClose}>
      <View style={[StyleSheet.absoluteFill, styles.dark]} />
      <View style={styles.place} pointerEvents="box-none">
        <View style={styles.box}>
          <MediaView style={styles.video} media={video.player} />
          {children}
          {isAtStart && poster && <Image style={[styles.video, styles.poster]} source={poster} />}
          {!video.isReady && isAtStart && (
            <View style={[styles.video, styles.veil]}>
              <ActivityIndicator size="large" color={colors.text} />
            </View>
          )}
          <VideoBar style={styles.bar} video={video} />
        </View>
        <Touchable style={styles.close} aria-label={t("common.close")} hitSlop={12} onPress={onClose}>
          <Icon of={X} size={32} />
        </Touchable>
      </View>
    </Overlay>
  );
}

const useStyles = designStyles({
  dark: { backgroundColor: `${colors.background}EB`, pointerEvents: "none" },
  place: { ...centered, ...StyleSheet.absoluteFill },
  box: {
    width: 700,
    height: 393,
    borderWidth: 1,
    borderRadius: 12,
    borderColor: colors.line,
    overflow: "hidden",
    backgroundColor: "#000000",
  },
  video: { position: "absolute", left: 0, top: 0, width: 698, height: 391 },
  // The posters that are packaged with the app have a transparent background.
  poster: { backgroundColor: "#000000" },
  veil: { ...centered, backgroundColor: "#00000059" },
  bar: { position: "absolute", left: 16, right: 16, bottom: 17 },
  close: { position: "absolute", left: 990, top: 164, square: 32 },
});
