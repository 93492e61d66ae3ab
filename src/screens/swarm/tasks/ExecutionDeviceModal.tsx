import { Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles, inRow } from "@/core/design/designStyles";
import { DialogCard } from "@/core/overlays/DialogCard";
import { DialogFooter } from "@/core/overlays/DialogFooter";
import { FadedRows } from "@/core/views/FadedRows";
import { Icon } from "@/core/views/Icon";
import { RobotIcon } from "@/core/views/icons/drawnIcons";
import { EmptyState } from "@/core/views/waiting/EmptyState";
import { useTranslation } from "@/texts";

/** Lists all robots of a task, whether or not they are in reach. */
export function ExecutionDeviceModal({ devices, onClose }: { devices: string[]; onClose: () => void }) {
  const styles = useStyles();
  const { t } = useTranslation();
  const title = t("swarm.executionDeviceModal.title");
  return (
    <DialogCard isOpen title={title} width={840} minHeight={623} hasCross onClose={onClose}>
      <View style={styles.body}>
        <Text style={styles.count}>{t("swarm.common.all", { count: devices.length })}</Text>
        {devices.length === 0 ? (
          <EmptyState style={styles.empty} title={t("swarm.executionDeviceModal.empty")} />
        ) : (
          <FadedRows
            style={styles.list}
            background={colors.dialogFoot}
            contentContainerStyle={styles.rows}
            data={devices}
            renderItem={({ item }) => (
              <View style={styles.row}>
                <Icon of={RobotIcon} size={24} color={colors.body} />
                <Text style={styles.accid}>{item}</Text>
              </View>
            )}
          />
        )}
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
  row: { ...inRow, height: 60, gap: 12, paddingHorizontal: 20, borderRadius: 12, backgroundColor: colors.raised },
  accid: { fontSize: 20, lineHeight: 28, fontWeight: "500", fontVariant: ["tabular-nums"], color: colors.text },
  empty: { backgroundColor: "transparent" },
});
