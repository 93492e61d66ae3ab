import { Pressable, StyleSheet } from "react-native";
import Animated from "react-native-reanimated";

import { colors } from "@/core/design/colors";

import { useAcceptsPresses } from "./PressGuard";

const fadeIn = { animationName: { from: { opacity: 0 } }, animationDuration: 200 };

/** Lies between the content of an overlay and the screen, and takes all touches beside the content. */
export function Backdrop({ isDimmed, onPress }: { isDimmed: boolean; onPress?: () => void }) {
  const acceptsPresses = useAcceptsPresses();
  return (
    <Pressable
      style={StyleSheet.absoluteFill}
      accessible={false}
      tabIndex={-1}
      onPress={acceptsPresses ? onPress : undefined}
    >
      {isDimmed && <Animated.View style={[StyleSheet.absoluteFill, fadeIn, { backgroundColor: colors.backdrop }]} />}
    </Pressable>
  );
}
