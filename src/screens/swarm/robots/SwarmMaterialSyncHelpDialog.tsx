import { Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { SimpleAlert } from "@/core/overlays/SimpleAlert";
import { Lines } from "@/core/views/Lines";
import { useTranslation } from "@/texts";

/** When a work's files must be put onto the robots, and when not. */
export function SwarmMaterialSyncHelpDialog(dialog: { isOpen: boolean; onClose: () => void }) {
  const styles = useStyles();
  const { t } = useTranslation();
  return (
    <SimpleAlert {...dialog} width={560} title={t("swarm.executeDevice.syncHelpTitle")}>
      <View style={styles.body}>
        <Text style={styles.heading}>{t("swarm.executeDevice.syncHelpSection")}</Text>
        {([1, 2, 3] as const).map((number) => (
          <Lines key={number} style={styles.text}>
            {`${number}. ${t(`swarm.executeDevice.syncHelpItem${number}`)}`}
          </Lines>
        ))}
      </View>
    </SimpleAlert>
  );
}

const useStyles = designStyles({
  body: { gap: 10 },
  heading: { fontSize: 20, lineHeight: 28, fontWeight: "500", color: colors.text },
  text: { fontSize: 18, lineHeight: 26, color: colors.body },
});
