import { Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { SimpleAlert } from "@/core/overlays/SimpleAlert";
import { Lines } from "@/core/views/Lines";
import { useTranslation } from "@/texts";

/** Help for a gamepad that does not connect. */
export function HelpCenterModal(dialog: { isOpen: boolean; onClose: () => void }) {
  const styles = useStyles();
  const { t } = useTranslation();
  return (
    <SimpleAlert {...dialog} width={800} title={t("device.help.title")}>
      {(["checkRestart", "repair"] as const).map((section) => (
        <View key={section} style={styles.section}>
          <Text style={styles.heading}>{t(`device.help.${section}`)}</Text>
          {(["matchSn", "restartJoystick", "restartRobot"] as const).map((remedy) => (
            <Lines key={remedy} style={styles.remedy}>
              {t(`device.help.${remedy}`)}
            </Lines>
          ))}
        </View>
      ))}
    </SimpleAlert>
  );
}

const useStyles = designStyles({
  section: { gap: 8 },
  heading: { fontSize: 20, lineHeight: 28, fontWeight: "500", color: colors.text },
  remedy: { fontSize: 18, lineHeight: 26, color: colors.body },
});
