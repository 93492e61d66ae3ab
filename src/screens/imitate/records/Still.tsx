import { useEffect, useEffectEvent, useState } from "react";
import type { ViewStyle } from "react-native";

import { createMedia } from "@/platform/media";
import { MediaView } from "@/platform/MediaView";

type StillProps = {
  video: string;
  /** Called with the length of the film in seconds. Not called if the film cannot be loaded. */
  onReady: (length: number) => void;
  style: ViewStyle;
};

/** The first picture of a film. The view must be there while the film loads: without a view, a player loads nothing. */
export function Still({ video, onReady, style }: StillProps) {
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
