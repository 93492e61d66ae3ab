import type { ImageLoadEvent } from "react-native";

/** Width by height of the picture that an image view has loaded. */
export const aspectOfLoaded = ({ nativeEvent: { source } }: ImageLoadEvent) =>
  source.width && source.height ? source.width / source.height : undefined;
