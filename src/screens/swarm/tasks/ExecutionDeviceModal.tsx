import { ScrollView, Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { DialogCard } from "@/core/overlays/DialogCard";
import { DialogFooter } from "@/core/overlays/DialogFooter";
import { FADE, FadedList } from "@/core/views/FadedList";
import { Icon } from "@/core/views/Icon";
import { Robot } from "@/core/views/icons/drawnIcons";
import { EmptyState } from "@/core/views/waiting/EmptyState";
import { useTranslation } from "@/texts";

type ExecutionDeviceModalProps = { isOpen: boolean; devices: string[]; onClose: () => void };

/** All robots of a task, whether or not they are in reach. */
export function ExecutionDeviceModal({ isOpen, devices, onClose }: ExecutionDeviceModalProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const title = t("swarm.executionDeviceModal.title");
  return (
    <DialogCard isOpen={isOpen} title={title} width={840} minHeight={623} hasCross onClose={onClose}>
      <View style={styles.body}>
        <Text style={styles.count}>{t("swarm.common.all", { count: devices.length })}</Text>
        {devices.length === 0 ? (
          <EmptyState style={styles.empty} title={t("swarm.executionDeviceModal.empty")} />
        ) : (
          <FadedList style={styles.list} ground={colors.dialogFoot}>
            <ScrollView contentContainerStyle={styles.rows} showsVerticalScrollIndicator={false}>
              {devices.map((accid, i) => (
                <View key={i} style={styles.row}>
                  <Icon of={Robot} size={24} color={colors.body} />
                  <Text style={styles.accid}>{accid}</Text>
                </View>
              ))}
            </ScrollView>
          </FadedList>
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
  rows: { gap: 8, paddingBottom: FADE },
  row: {
    height: 60,
    flexDirection: "row",
    alignItems: "center",
    gap: 12,
    paddingHorizontal: 20,
    borderRadius: 12,
    backgroundColor: colors.raised,
  },
  accid: { fontSize: 20, lineHeight: 28, fontWeight: "500", fontVariant: ["tabular-nums"], color: colors.text },
  empty: { backgroundColor: "transparent" },
});
