import { Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { ConfirmDialog } from "@/core/overlays/ConfirmDialog";
import { levels } from "@/core/overlays/levels";
import { FadedRows } from "@/core/views/FadedRows";
import { useTranslation } from "@/texts";

import { FaultCard } from "./FaultCard";
import { colorOfFaultLevel } from "./faultLevels";
import type { FaultReport } from "./faultReport";
import { FaultTitleIcon } from "./FaultTitleIcon";

type FaultDialogProps = { report: FaultReport; isOpen: boolean; onClose: () => void };

export function FaultDialog({ report, isOpen, onClose }: FaultDialogProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  return (
    <ConfirmDialog
      isOpen={isOpen}
      level={levels.faults}
      width={640}
      height={560}
      titleIcon={<FaultTitleIcon color={colorOfFaultLevel(report.level)} size={30} />}
      title={t("robotFault.title")}
      showCancel={false}
      confirmText={t("common.close")}
      onConfirm={onClose}
      onClose={onClose}
    >
      <View style={styles.body}>
        <Text style={styles.count}>{t("robotFault.activeFaults", { count: report.faults.length })}</Text>
        <FadedRows
          style={styles.list}
          background={colors.dialogFoot}
          contentContainerStyle={styles.cards}
          data={report.faults}
          renderItem={({ item, index }) => <FaultCard fault={item} position={index + 1} />}
        />
      </View>
    </ConfirmDialog>
  );
}

const useStyles = designStyles({
  body: { width: 568, gap: 16 },
  count: { fontSize: 20, lineHeight: 28, color: colors.body },
  list: { height: 314, borderRadius: 12, overflow: "hidden" },
  cards: { gap: 12 },
});
