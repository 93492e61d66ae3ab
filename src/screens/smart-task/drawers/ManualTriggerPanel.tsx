import Pointer from "lucide-react-native/icons/pointer";
import { useState } from "react";
import { Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { useTranslation } from "@/texts";

import { BY_CONSOLE, BY_GAMEPAD, type ManualTriggerConfig } from "../model/triggers";
import { Drawer } from "./Drawer";
import { FieldLabel } from "./fields";
import { OptionField } from "./OptionField";
import { clickOptions, keyOptions, methodOptions } from "./options";

type ManualTriggerPanelProps = {
  config: ManualTriggerConfig;
  onSave: (config: ManualTriggerConfig) => void;
  onDelete?: () => void;
  onSwitch: () => void;
  onClose: () => void;
};

/** How the user sets the task off. The gamepad comes only with tasks that have it already. */
export function ManualTriggerPanel({ config, onSave, ...frame }: ManualTriggerPanelProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const [{ method, key = "自定义", frequency = "点击1次" }, setConfig] = useState(config);
  const [isMethodOpen, setIsMethodOpen] = useState(false);
  const [open, setOpen] = useState<"key" | "frequency">();
  const change = (changed: Partial<ManualTriggerConfig>) => {
    setConfig({ method, key, frequency, ...changed });
    if (changed.method) setIsMethodOpen(false);
    else setOpen(undefined);
  };
  const listOf = (name: "key" | "frequency") => ({
    isOpen: open === name,
    onToggle: () => setOpen(open === name ? undefined : name),
  });
  const isByGamepad = method === BY_GAMEPAD;
  return (
    <Drawer
      {...frame}
      icon={Pointer}
      title={t("smartTask.trigger.manual")}
      isIncomplete={!method}
      onSave={() => onSave(isByGamepad ? { method, key, frequency } : { method })}
    >
      <FieldLabel isRequired>{t("smartTask.config.config")}</FieldLabel>
      <View style={styles.row}>
        <OptionField
          options={methodOptions}
          value={method}
          onChange={(value) => change({ method: value })}
          isOpen={isMethodOpen}
          onToggle={() => setIsMethodOpen(!isMethodOpen)}
          placeholder={t("smartTask.manualTrigger.selectMethodPlaceholder")}
          isPushing
        />
      </View>
      {method === BY_CONSOLE && <Text style={styles.about}>{t("smartTask.manualTrigger.consoleDesc")}</Text>}
      {isByGamepad && (
        <View style={[styles.row, styles.pair]}>
          <OptionField
            label={t("smartTask.manualTrigger.keyLabel")}
            isRequired
            options={keyOptions}
            value={key}
            onChange={(value) => change({ key: value })}
            {...listOf("key")}
          />
          <OptionField
            label={t("smartTask.manualTrigger.freqLabel")}
            isRequired
            options={clickOptions}
            value={frequency}
            onChange={(value) => change({ frequency: value })}
            {...listOf("frequency")}
          />
        </View>
      )}
    </Drawer>
  );
}

const useStyles = designStyles({
  row: { flexDirection: "row", gap: 16 },
  pair: { marginTop: 16 },
  about: { marginTop: 24, fontSize: 18, lineHeight: 26, color: colors.muted },
});
