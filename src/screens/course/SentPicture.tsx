import { type ComponentProps, useState } from "react";
import { Image } from "react-native";

type SentPictureProps = Omit<ComponentProps<typeof Image>, "source"> & { uri: string };

/**
 * A picture from the content server. Each reply contains a new address for it, so a loaded picture keeps its address.
 */
export function SentPicture({ uri, onLoad, ...image }: SentPictureProps) {
  const [loaded, setLoaded] = useState<string>();
  const shown = loaded ?? uri;
  return (
    <Image
      {...image}
      source={{ uri: shown }}
      onLoad={(event) => {
        setLoaded(shown);
        onLoad?.(event);
      }}
    />
  );
}
