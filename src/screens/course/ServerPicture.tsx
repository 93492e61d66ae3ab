import { type ComponentProps, useState } from "react";
import { Image } from "react-native";

type ServerPictureProps = Omit<ComponentProps<typeof Image>, "source"> & { uri: string };

/**
 * A picture from the content server, which sends a new address for it in each reply. A picture that has loaded keeps
 * its address, so that it is not loaded again.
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
