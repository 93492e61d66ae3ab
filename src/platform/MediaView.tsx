import { VideoView } from "expo-video";
import type { ViewStyle } from "react-native";

import type { createMedia } from "./media";

type MediaViewProps = {
  media: ReturnType<typeof createMedia>;
  style?: ViewStyle;
  /** "contain" shows the whole picture, "cover" leaves no edge free. */
  fit?: "cover" | "contain";
};

/** The picture of what a player plays; it fills its place. */
export const MediaView = ({ media, style, fit = "cover" }: MediaViewProps) => (
  // Only this surface can be rounded, covered and faded like any other view.
  <VideoView player={media.player} style={style} nativeControls={false} contentFit={fit} surfaceType="textureView" />
);
