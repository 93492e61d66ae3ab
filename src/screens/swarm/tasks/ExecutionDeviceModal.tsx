import { Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { DialogCard } from "@/core/overlays/DialogCard";
import { DialogFooter } from "@/core/overlays/DialogFooter";
import { FadedRows } from "@/core/views/FadedRows";
import { useTranslation } from "@/texts";

import { RobotCard } from "../RobotCard";

/** All robots of a task, whether or not they are in reach. */
export function ExecutionDeviceModal({ devices, onClose }: { devices: string[]; onClose: () => void }) {
  const styles = useStyles();
  const { t } = useTranslation();
  const title = t("swarm.executionDeviceModal.title");
  return (
    <DialogCard isOpen title={title} width={840} minHeight={623} hasCross onClose={onClose}>
      <View style={styles.body}>
        <Text style={styles.count}>{t("swarm.common.all", { count: devices.length })}</Text>
        <FadedRows
          style={styles.list}
          ground={colors.dialogFoot}
          contentContainerStyle={styles.rows}
          data={devices}
          renderItem={({ item }) => <RobotCard style={styles.robot} accid={item} />}
        />
      </View>
      <DialogFooter buttons={[{ label: t("common.close"), isMain: true, onPress: onClose }]} />
    </DialogCard>
  );
}

const useStyles = designStyles({
  body: { height: 487, flexShrink: 1, gap: 16, paddingHorizontal: 24, paddingTop: 16 },
  count: { fontSize: 20, lineHeight: 28, color: colors.body },
  list: { flex: 1 },
  rows: { gap: 8 },
  robot: { backgroundColor: colors.raised },
});
