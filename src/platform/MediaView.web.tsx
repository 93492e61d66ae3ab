import { type ComponentProps, useLayoutEffect, useRef } from "react";
import { View } from "react-native";

import type { createMedia } from "./media.web";
import type { MediaView as Android } from "./MediaView";

type MediaViewProps = Omit<ComponentProps<typeof Android>, "media"> & { media: ReturnType<typeof createMedia> };

export function MediaView({ media: { element }, style, fit = "cover" }: MediaViewProps) {
  const place = useRef<View>(null);
  useLayoutEffect(() => {
    Object.assign(element.style, { width: "100%", height: "100%", objectFit: fit, display: "block" });
    (place.current as unknown as HTMLElement).append(element);
    return () => element.remove();
  }, [element, fit]);
  return <View ref={place} style={style} />;
}
