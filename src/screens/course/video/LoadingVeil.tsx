import { StyleSheet, View } from "react-native";
import Animated from "react-native-reanimated";

import { colors } from "@/core/design/colors";
import { centered, designStyles } from "@/core/design/designStyles";
import { LoadingState } from "@/core/views/waiting/LoadingState";
import { useTranslation } from "@/texts";

/** Appears late, so that a short wait, for example after seeking, is not visible. */
const appear = { animationName: { from: { opacity: 0 } }, animationDuration: 200, animationDelay: 300 } as const;

/** Covers a video that is loading. Touches go through it. */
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
  veil: { ...centered, ...StyleSheet.absoluteFill, backgroundColor: "#FFFFFFAD" },
  card: { width: 370, height: 212, justifyContent: "center", borderRadius: 24, backgroundColor: "#383C48" },
});
