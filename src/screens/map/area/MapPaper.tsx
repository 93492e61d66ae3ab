import { LinearGradient } from "expo-linear-gradient";
import type { ReactNode } from "react";
import { StyleSheet, View } from "react-native";

import { designStyles } from "@/core/design/designStyles";

type MapPaperProps = {
  /** The tone of unknown ground, from top to bottom. */
  ground?: readonly [string, string];
  /** Pictures as the robot makes them: white floor, black walls, and grey for what it does not know. */
  children?: ReactNode;
};

/** Fills its parent and shows maps in the colours of the app: the free floor is the one light surface. */
export function MapPaper({ ground = ["#0E1119", "#0E1119"], children }: MapPaperProps) {
  const styles = useStyles();
  return (
    <View style={[StyleSheet.absoluteFill, styles.paper]} pointerEvents="none">
      <View style={[StyleSheet.absoluteFill, styles.picture]}>{children}</View>
      <View style={[StyleSheet.absoluteFill, styles.tint]}>
        <LinearGradient style={StyleSheet.absoluteFill} colors={["#C6D0E4", "#A4B0C8"]} />
      </View>
      <View style={[StyleSheet.absoluteFill, styles.lift]}>
        <LinearGradient style={StyleSheet.absoluteFill} colors={ground} />
      </View>
    </View>
  );
}

const useStyles = designStyles({
  paper: { isolation: "isolate", overflow: "hidden" },
  // What no picture covers is unknown, too.
  picture: { justifyContent: "center", backgroundColor: "#CDCDCD", filter: "brightness(0.55) contrast(7.4)" },
  tint: { mixBlendMode: "multiply" },
  lift: { mixBlendMode: "screen" },
});
