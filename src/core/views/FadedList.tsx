import { LinearGradient } from "expo-linear-gradient";
import type { ReactNode } from "react";
import { StyleSheet, type StyleProp, View, type ViewStyle } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";

type FadedListProps = {
  /** The list. It leaves `FADE_HEIGHT` free below its last entry. */
  children: ReactNode;
  /** The colour behind the list. */
  background?: string;
  style?: StyleProp<ViewStyle>;
};

/** Height of the fade, in design pixels. */
export const FADE_HEIGHT = 32;

/** A list whose lower end fades out instead of being cut off. */
export function FadedList({ children, background = colors.background, style }: FadedListProps) {
  const styles = useStyles();
  return (
    <View style={style}>
      {children}
      <View style={styles.fade} pointerEvents="none">
        <LinearGradient style={StyleSheet.absoluteFill} colors={[`${background}00`, background]} />
      </View>
    </View>
  );
}

const useStyles = designStyles({
  fade: { position: "absolute", left: 0, right: 0, bottom: 0, height: FADE_HEIGHT },
});
