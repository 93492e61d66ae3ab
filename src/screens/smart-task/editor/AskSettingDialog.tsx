import { useEffect, useState } from "react";
import { Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { ConfirmDialog } from "@/core/overlays/ConfirmDialog";
import { ConfigSwitch } from "@/core/views/controls/ConfigSwitch";
import { deviceStorage } from "@/platform/deviceStorage";
import { useTranslation } from "@/texts";

type AskSettingDialogProps = {
  isOpen: boolean;
  /** "ask_before_run_" and the name of the task. */
  storageKey: string;
  onCancel: () => void;
  onSave: (asks: boolean) => void;
};

/** Whether a smart task asks before it runs. No screen opens it yet. */
export function AskSettingDialog({ isOpen, storageKey, onCancel, onSave }: AskSettingDialogProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const [asks, setAsks] = useState(false);
  useEffect(() => {
    if (!isOpen) return;
    let isWanted = true;
    const take = (stored: string | null) => void (isWanted && setAsks(stored === "1"));
    deviceStorage.getItem(storageKey).then(take, () => {});
    return () => void (isWanted = false);
  }, [isOpen, storageKey]);

  const save = () => {
    deviceStorage.setItem(storageKey, asks ? "1" : "0").catch(() => {});
    onSave(asks);
  };
  return (
    <ConfirmDialog
      isOpen={isOpen}
      title={t("smartTask.askSetting.title")}
      confirmText={t("smartTask.config.save")}
      confirmTextColor={colors.warm}
      onCancel={onCancel}
      onConfirm={save}
    >
      <View style={styles.row}>
        <Text style={styles.label}>{t("smartTask.askSetting.askBeforeRun")}</Text>
        <ConfigSwitch value={asks} label={t("smartTask.askSetting.askBeforeRun")} onValueChange={setAsks} />
      </View>
      <Text style={styles.help}>{t("smartTask.askSetting.askBeforeRunDesc")}</Text>
    </ConfirmDialog>
  );
}

const useStyles = designStyles({
  row: { width: "100%", flexDirection: "row", alignItems: "center", justifyContent: "space-between", gap: 16 },
  label: { flexShrink: 1, fontSize: 20, lineHeight: 28, color: colors.text },
  help: { width: "100%", marginTop: 8, fontSize: 16, lineHeight: 24, color: colors.body },
});
