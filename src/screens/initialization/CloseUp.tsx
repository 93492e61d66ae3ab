import { LinearGradient } from "expo-linear-gradient";
import { Image, type ImageSourcePropType } from "react-native";

import { colors, gradients } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";

/** A detail of the robot, in a frame. */
export function CloseUp({ source }: { source: ImageSourcePropType }) {
  const styles = useStyles();
  return (
    <LinearGradient style={styles.frame} colors={gradients.card}>
      <Image style={styles.picture} source={source} />
    </LinearGradient>
  );
}

const useStyles = designStyles({
  frame: { width: 350, height: 208, borderWidth: 1, borderRadius: 20, borderColor: colors.edge, overflow: "hidden" },
  picture: { position: "absolute", left: -1, top: -1, width: 350, height: 208 },
});
