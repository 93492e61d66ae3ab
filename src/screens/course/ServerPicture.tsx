import { type ComponentProps, useState } from "react";
import { Image } from "react-native";

type ServerPictureProps = Omit<ComponentProps<typeof Image>, "source"> & { uri: string };

/**
 * A picture from the content server. Each reply contains a new address for it, so a loaded picture keeps its address.
 */
export function ServerPicture({ uri, onLoad, ...image }: ServerPictureProps) {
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
