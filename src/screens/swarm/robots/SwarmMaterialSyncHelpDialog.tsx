import { Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { ConfirmDialog } from "@/core/overlays/ConfirmDialog";
import { Lines } from "@/core/views/Lines";
import { useTranslation } from "@/texts";

export function SwarmMaterialSyncHelpDialog({ isOpen, onClose }: { isOpen: boolean; onClose: () => void }) {
  const styles = useStyles();
  const { t } = useTranslation();
  return (
    <ConfirmDialog
      isOpen={isOpen}
      title={t("swarm.executeDevice.syncHelpTitle")}
      width={560}
      showCancel={false}
      confirmText={t("common.close")}
      onConfirm={onClose}
    >
      <View style={styles.body}>
        <Text style={styles.heading}>{t("swarm.executeDevice.syncHelpSection")}</Text>
        {([1, 2, 3] as const).map((number) => (
          <Lines
            key={number}
            style={styles.text}
          >{`${number}. ${t(`swarm.executeDevice.syncHelpItem${number}`)}`}</Lines>
        ))}
      </View>
    </ConfirmDialog>
  );
}

const useStyles = designStyles({
  body: { alignSelf: "stretch", gap: 10, paddingHorizontal: 8 },
  heading: { fontSize: 20, lineHeight: 28, fontWeight: "500", color: colors.text },
  text: { fontSize: 18, lineHeight: 26, color: colors.body },
});
