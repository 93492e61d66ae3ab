import { useEffect, useState } from "react";
import { Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles, inRow } from "@/core/design/designStyles";
import { ConfirmDialog } from "@/core/overlays/ConfirmDialog";
import { ConfigSwitch } from "@/core/views/controls/ConfigSwitch";
import { readAskBeforeRun, saveAskBeforeRun } from "@/screens/smart-task/robot/askBeforeRun";
import { useTranslation } from "@/texts";

type AskSettingDialogProps = {
  /** The name of the smart task. */
  task: string;
  onClose: () => void;
};

/** The user chooses whether the app asks before a smart task runs. */
export function AskSettingDialog({ task, onClose }: AskSettingDialogProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const [asks, setAsks] = useState(false);
  useEffect(() => void readAskBeforeRun(task).then(setAsks), [task]);

  function save() {
    void saveAskBeforeRun(task, asks);
    onClose();
  }
  return (
    <ConfirmDialog
      isOpen
      title={t("creation.askDialog.title")}
      confirmText={t("common.save")}
      confirmTextColor={colors.warm}
      onCancel={onClose}
      onConfirm={save}
    >
      <View style={styles.row}>
        <Text style={styles.label}>{t("creation.askDialog.askBeforeRun")}</Text>
        <ConfigSwitch value={asks} label={t("creation.askDialog.askBeforeRun")} onValueChange={setAsks} />
      </View>
      <Text style={styles.help}>{t("creation.askDialog.askBeforeRunDesc")}</Text>
    </ConfirmDialog>
  );
}

const useStyles = designStyles({
  row: { ...inRow, width: "100%", justifyContent: "space-between", gap: 16 },
  label: { flexShrink: 1, fontSize: 20, lineHeight: 28, color: colors.text },
  help: { width: "100%", marginTop: 8, fontSize: 16, lineHeight: 24, color: colors.body },
});
