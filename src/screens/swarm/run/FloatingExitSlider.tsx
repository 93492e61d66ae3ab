import { Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { AboveOverlays } from "@/robot-controls/stop/AboveOverlays";
import { useTranslation } from "@/texts";

import { FleetExitSlider } from "./FleetExitSlider";

/** Shows the exit slider on every screen, below the stop slider, while robots may still move after their run. */
export const FloatingExitSlider = () => (
  <AboveOverlays>
    <Card />
  </AboveOverlays>
);

function Card() {
  const styles = useStyles();
  const { t } = useTranslation();
  return (
    <View style={styles.card} role="group" aria-label={t("swarm.running.title")}>
      <Text style={styles.title}>{t("swarm.running.title")}</Text>
      <FleetExitSlider />
    </View>
  );
}

const useStyles = designStyles({
  card: {
    position: "absolute",
    right: 24,
    top: 80,
    gap: 4,
    padding: 12,
    borderWidth: 1,
    borderRadius: 20,
    borderColor: colors.pressed,
    backgroundColor: colors.field,
  },
  title: { paddingHorizontal: 4, fontSize: 16, lineHeight: 24, fontWeight: "500", color: colors.warm },
});
