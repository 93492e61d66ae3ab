import { LinearGradient } from "expo-linear-gradient";
import { StyleSheet } from "react-native";

import { designStyles } from "@/core/design/designStyles";

/** A gradient that looks like light from above, for cards, rows and buttons. */
export const Sheen = () => (
  <LinearGradient style={[StyleSheet.absoluteFill, useStyles().sheen]} colors={["#FFFFFF0F", "#FFFFFF00"]} />
);

const useStyles = designStyles({ sheen: { borderRadius: 11 } });
