import { Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { getRobotStatusLabel } from "@/core/robotLabels";
import { useRobotStore } from "@/robot-link";
import { useLocaleStore, useTranslation } from "@/texts";

import { formatSpeed } from "./formatSpeed";

/** The robot's state, and its speed while it is driven. */
export function DrivingStatus({ speed }: { speed: number }) {
  const styles = useStyles();
  const { t } = useTranslation();
  const locale = useLocaleStore((state) => state.locale);
  const status = useRobotStore(({ robot }) => robot.robotStatus);
  return (
    <View style={styles.place}>
      <Text style={styles.caption}>{t("common.components.virtualJoystick.currentRobotStatus")}</Text>
      <Text style={styles.status}>
        {getRobotStatusLabel(status, locale) || "--"}
        {status === "Walk" && speed > 0 && <Text style={styles.speed}>{` [ ${formatSpeed(speed)} m/s ]`}</Text>}
      </Text>
    </View>
  );
}

const useStyles = designStyles({
  place: { position: "absolute", left: 468, width: 344, bottom: 146, alignItems: "center", gap: 4 },
  caption: { fontSize: 16, lineHeight: 24, fontWeight: "500", color: colors.muted },
  status: {
    fontSize: 26,
    lineHeight: 36,
    fontWeight: "600",
    letterSpacing: -0.26,
    fontVariant: ["tabular-nums"],
    color: colors.text,
  },
  speed: { color: colors.warm },
});
