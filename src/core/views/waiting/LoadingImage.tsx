import type { ImageSourcePropType, ImageStyle, StyleProp } from "react-native";
import Animated from "react-native-reanimated";

import loading from "@/assets/core/loading.webp";
import { designStyles } from "@/core/design/designStyles";

import { useTurning } from "./useTurning";

type LoadingImageProps = {
  source?: ImageSourcePropType;
  style?: StyleProp<ImageStyle>;
  /** Milliseconds for one turn. */
  duration?: number;
};

/** A picture that turns for as long as it is on screen. */
export function LoadingImage({ source = loading, style, duration = 1200 }: LoadingImageProps) {
  const styles = useStyles();
  const turning = useTurning(360, duration);
  return <Animated.Image source={source} style={[styles.picture, style, turning]} />;
}

const useStyles = designStyles({ picture: { square: 30 } });
