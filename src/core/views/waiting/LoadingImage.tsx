import type { ImageStyle, StyleProp } from "react-native";
import Animated from "react-native-reanimated";

import loading from "@/assets/core/loading.webp";
import { designStyles } from "@/core/design/designStyles";

import { spinStyle } from "./spinStyle";

type LoadingImageProps = {
  style?: StyleProp<ImageStyle>;
  /** Milliseconds per turn. */
  duration?: number;
};

export function LoadingImage({ style, duration = 1200 }: LoadingImageProps) {
  const styles = useStyles();
  return <Animated.Image source={loading} style={[styles.picture, style, spinStyle(360, duration)]} />;
}

const useStyles = designStyles({ picture: { square: 30 } });
