import { useEffect, useEffectEvent, useState } from "react";
import type { ViewStyle } from "react-native";

import { createMedia } from "@/platform/media";
import { MediaView } from "@/platform/MediaView";

type VideoThumbnailProps = {
  video: string;
  /** Called with the length of the video in seconds. Not called if the video cannot be loaded. */
  onReady: (length: number) => void;
  style: ViewStyle;
};

/**
 * The first picture of a video. The view must be there while the video loads: without a view, a player loads nothing.
 */
export function VideoThumbnail({ video, onReady, style }: VideoThumbnailProps) {
  const [media] = useState(createMedia);
  const handleReady = useEffectEvent(onReady);
  useEffect(() => {
    media.mute();
    media.load(video).then(
      () => handleReady(media.getLength()),
      () => {},
    );
    return media.release;
  }, [media, video]);
  return <MediaView style={style} media={media} />;
}
