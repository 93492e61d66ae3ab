import { ScrollView, Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { ConfirmDialog } from "@/core/overlays/ConfirmDialog";
import { useTranslation } from "@/texts";

const sections = ["checkRestart", "repair"] as const;
const remedies = ["matchSn", "restartJoystick", "restartRobot"] as const;

/** What helps a gamepad that does not connect. */
export function HelpCenterModal({ isOpen, onClose }: { isOpen: boolean; onClose: () => void }) {
  const styles = useStyles();
  const { t } = useTranslation();
  return (
    <ConfirmDialog
      isOpen={isOpen}
      title={t("device.help.title")}
      width={800}
      showCancel={false}
      confirmText={t("common.close")}
      onConfirm={onClose}
      onClose={onClose}
    >
      <ScrollView style={styles.help} contentContainerStyle={styles.sections}>
        {sections.map((section) => (
          <View key={section} style={styles.section}>
            <Text style={styles.heading}>{t(`device.help.${section}`)}</Text>
            {remedies.map((remedy) => (
              <Text key={remedy} style={styles.remedy}>
                {t(`device.help.${remedy}`)}
              </Text>
            ))}
          </View>
        ))}
      </ScrollView>
    </ConfirmDialog>
  );
}

const useStyles = designStyles({
  help: { alignSelf: "stretch", borderRadius: 12, backgroundColor: colors.well },
  sections: { padding: 24, gap: 24 },
  section: { gap: 8 },
  heading: { fontSize: 20, lineHeight: 28, fontWeight: "500", color: colors.text },
  remedy: { fontSize: 16, lineHeight: 24, color: colors.body },
});
