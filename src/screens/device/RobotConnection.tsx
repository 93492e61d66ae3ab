import LockKeyhole from "lucide-react-native/icons/lock-keyhole";
import { useEffect } from "react";
import { Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { at, designStyles, inRow } from "@/core/design/designStyles";
import { resolveProductLineFromAccid } from "@/core/robotTypes";
import { MainButton } from "@/core/views/controls/MainButton";
import { type Drawing, Icon } from "@/core/views/Icon";
import { RobotIcon } from "@/core/views/icons/drawnIcons";
import { LitImage } from "@/core/views/LitImage";
import { settings } from "@/platform/settings";
import { useTranslation } from "@/texts";

import { setupByLine } from "./setupByLine";
import { SetupScreen } from "./SetupScreen";
import { useConnectToRobot } from "./useConnectToRobot";

/**
 * Sends the user to the Wi-Fi settings, to connect the tablet to the robot's hotspot, and continues when the user comes
 * back.
 */
export function RobotConnection() {
  const styles = useStyles();
  const { t } = useTranslation();
  const { chosenType, isBusy, connect } = useConnectToRobot();
  // Non-breaking spaces keep the example on one line.
  const example = t("device.connection.snExample").replaceAll(" ", "\u00A0");
  const password = settings.robotHotspotPassword;
  useEffect(() => {
    if (!password) console.warn("EXPO_PUBLIC_ROBOT_HOTSPOT_PASSWORD is not set");
  }, [password]);

  const row = (icon: Drawing, label: string, value: string, remark = "") => (
    <View style={styles.row}>
      <Icon of={icon} size={28} />
      <Text style={styles.text}>
        {label}
        <Text style={styles.value}>{value}</Text> {remark}
      </Text>
    </View>
  );
  return (
    <SetupScreen title={t("device.connection.title")}>
      <LitImage style={styles.picture} of={setupByLine[resolveProductLineFromAccid(chosenType)].join} />
      <View style={styles.panel}>
        <Text style={styles.heading}>{t("device.connection.connectHotspot")}</Text>
        {row(RobotIcon, t("device.connection.nameLabel"), t("device.connection.checkSn"), example)}
        {row(LockKeyhole, t("device.connection.passwordLabel"), password)}
        <MainButton
          style={[styles.connect, isBusy && styles.busy]}
          label={t(isBusy ? "device.connection.connecting" : "common.goConnect")}
          isBusy={isBusy}
          onPress={connect}
        />
      </View>
    </SetupScreen>
  );
}

const useStyles = designStyles({
  picture: at(0, 0, 640, 800),
  panel: {
    ...at(640, 0, 640, 800),
    justifyContent: "center",
    gap: 16,
    paddingHorizontal: 24,
    backgroundColor: colors.background,
  },
  heading: { marginBottom: 16, fontSize: 26, lineHeight: 36, fontWeight: "600", color: colors.text },
  row: {
    ...inRow,
    minHeight: 72,
    gap: 16,
    paddingHorizontal: 24,
    paddingVertical: 16,
    borderRadius: 12,
    backgroundColor: colors.surface,
  },
  text: { flex: 1, fontSize: 18, lineHeight: 26, color: colors.body },
  value: { fontSize: 18, lineHeight: 26, fontWeight: "500", color: colors.text },
  connect: { marginTop: 24 },
  busy: { opacity: 0.6 },
});
