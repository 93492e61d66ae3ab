import { useState } from "react";
import { StyleSheet } from "react-native";
import Animated from "react-native-reanimated";

type PhotoProps = { uri: string; resizeMode: "cover" | "contain" };

const fade = { transitionProperty: "opacity", transitionDuration: 200 } as const;

/** Fills its parent, and fades in once it has come. */
export function Photo({ uri, resizeMode }: PhotoProps) {
  const [isThere, setIsThere] = useState(false);
  return (
    <Animated.Image
      style={[StyleSheet.absoluteFill, fade, { opacity: isThere ? 1 : 0 }]}
      source={{ uri }}
      resizeMode={resizeMode}
      fadeDuration={0}
      onLoad={() => setIsThere(true)}
    />
  );
}
