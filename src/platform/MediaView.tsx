import { VideoView } from "expo-video";
import type { ViewStyle } from "react-native";

import type { createMedia } from "./media";

type MediaViewProps = {
  media: ReturnType<typeof createMedia>;
  style?: ViewStyle;
  /** "contain" shows the whole picture. "cover" fills the whole area and may crop the picture. */
  fit?: "cover" | "contain";
};

/** Shows the picture of a player. */
export const MediaView = ({ media, style, fit = "cover" }: MediaViewProps) => (
  // Only this type of surface can be rounded, covered and faded like other views.
  <VideoView player={media.player} style={style} nativeControls={false} contentFit={fit} surfaceType="textureView" />
);
