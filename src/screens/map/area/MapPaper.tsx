import { LinearGradient } from "expo-linear-gradient";
import type { ReactNode } from "react";
import { StyleSheet, View } from "react-native";

import { designStyles } from "@/core/design/designStyles";

type MapPaperProps = {
  /** The colours of unknown areas, from top to bottom. */
  background?: readonly [string, string];
  /** Pictures as the robot creates them: the floor is white, walls are black, and unknown areas are grey. */
  children?: ReactNode;
};

/** Fills its parent, and shows maps in the colours of the app: only the free floor is light. */
export function MapPaper({ background = ["#0E1119", "#0E1119"], children }: MapPaperProps) {
  const styles = useStyles();
  return (
    <View style={[StyleSheet.absoluteFill, styles.paper]} pointerEvents="none">
      <View style={[StyleSheet.absoluteFill, styles.picture]}>{children}</View>
      <View style={[StyleSheet.absoluteFill, styles.tint]}>
        <LinearGradient style={StyleSheet.absoluteFill} colors={["#C6D0E4", "#A4B0C8"]} />
      </View>
      <View style={[StyleSheet.absoluteFill, styles.lift]}>
        <LinearGradient style={StyleSheet.absoluteFill} colors={background} />
      </View>
    </View>
  );
}

const useStyles = designStyles({
  paper: { isolation: "isolate", overflow: "hidden" },
  // Places outside the picture look like unknown areas.
  picture: { justifyContent: "center", backgroundColor: "#CDCDCD", filter: "brightness(0.55) contrast(7.4)" },
  tint: { mixBlendMode: "multiply" },
  lift: { mixBlendMode: "screen" },
});
