import { useState } from "react";
import { Image, type ViewStyle } from "react-native";

import { designStyles } from "@/core/design/designStyles";
import { Touchable } from "@/core/views/Touchable";

import { ServerPicture } from "../ServerPicture";

type FigureProps = { uri: string; label: string; onPress: () => void; style?: ViewStyle };

/** A picture as wide as the text. It keeps its proportions, unless it would be very high or very low. */
export function Figure({ uri, label, onPress, style }: FigureProps) {
  const styles = useStyles();
  const [aspectRatio, setAspectRatio] = useState(16 / 9);
  // The event of a loaded picture contains its size only on Android.
  const measure = () =>
    Image.getSize(
      uri,
      (width, height) => height && setAspectRatio(width / height),
      () => {},
    );
  return (
    <Touchable style={[styles.frame, { aspectRatio }, style]} aria-label={label} onPress={onPress}>
      <ServerPicture style={styles.picture} uri={uri} resizeMode="contain" onLoad={measure} />
    </Touchable>
  );
}

const useStyles = designStyles({
  frame: { width: "100%", minHeight: 160, maxHeight: 560, marginBottom: 12, borderRadius: 12, overflow: "hidden" },
  picture: { width: "100%", height: "100%" },
});
