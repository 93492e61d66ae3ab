import { StyleSheet, View } from "react-native";
import Animated from "react-native-reanimated";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { LoadingState } from "@/core/views/waiting/LoadingState";
import { useTranslation } from "@/texts";

/** A short wait, as after each seek, is over before it is seen. */
const appear = { animationName: { from: { opacity: 0 } }, animationDuration: 200, animationDelay: 300 } as const;

/** Lies over a film that waits, and lets every touch through. */
export function LoadingVeil() {
  const styles = useStyles();
  const { t } = useTranslation();
  return (
    <Animated.View style={[styles.veil, appear, { animationFillMode: "backwards" }]} pointerEvents="none">
      <View style={styles.card}>
        <LoadingState title={t("course.videoLoading")} color={colors.text} />
      </View>
    </Animated.View>
  );
}

const useStyles = designStyles({
  veil: { ...StyleSheet.absoluteFill, alignItems: "center", justifyContent: "center", backgroundColor: "#FFFFFFAD" },
  card: { width: 370, height: 212, justifyContent: "center", borderRadius: 24, backgroundColor: "#383C48" },
});
