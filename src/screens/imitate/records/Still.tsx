import { useEffect, useEffectEvent, useState } from "react";
import type { ViewStyle } from "react-native";

import { createMedia } from "@/platform/media";
import { MediaView } from "@/platform/MediaView";

type StillProps = {
  video: string;
  /** Gets the film's length in seconds. A film that cannot be loaded is never ready. */
  onReady: (length: number) => void;
  style: ViewStyle;
};

/** The first picture of a film. It must be drawn while it loads: a player without a view loads nothing. */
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
