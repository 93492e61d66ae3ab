import RotateCw from "lucide-react-native/icons/rotate-cw";
import { useState } from "react";
import { View } from "react-native";

import turn from "@/assets/smart-task/turn.webp";
import turnLight from "@/assets/smart-task/turn-light.webp";
import { designStyles } from "@/core/design/designStyles";
import { useTranslation } from "@/texts";

import type { TurnConfig } from "../model/settings";
import type { ConfigPanelProps } from "./ConfigPanelProps";
import { Drawer } from "./Drawer";
import { Note } from "./fields";
import { OptionField } from "./OptionField";
import { angleOptions, speedOptions, turnDirectionOptions } from "./options";

export function TurnConfigPanel({ initialConfig, onSave, onSwitch, ...frame }: ConfigPanelProps<TurnConfig>) {
  const styles = useStyles();
  const { t } = useTranslation();
  const [config, setConfig] = useState({ speed: "缓慢", direction: "向左转", angle: "30", ...initialConfig });
  const [open, setOpen] = useState<keyof TurnConfig>();
  const fieldOf = (field: keyof TurnConfig) => ({
    value: config[field],
    onChange(value: string) {
      setConfig({ ...config, [field]: value });
      setOpen(undefined);
    },
    isOpen: open === field,
    onToggle: () => setOpen(open === field ? undefined : field),
    isRequired: true,
  });
  return (
    <Drawer
      {...frame}
      icon={RotateCw}
      title={t("smartTask.actions.turn")}
      picture={{ picture: turn, light: turnLight, height: 220 }}
      onSwitch={() => onSwitch(config)}
      onSave={() => onSave(config)}
    >
      <View style={[styles.row, styles.first]}>
        <OptionField label={t("smartTask.config.direction")} options={turnDirectionOptions} {...fieldOf("direction")} />
        <OptionField label={t("smartTask.config.speed")} options={speedOptions} {...fieldOf("speed")} />
      </View>
      <View style={styles.row}>
        <OptionField label={t("smartTask.config.angle")} options={angleOptions} unit="°" {...fieldOf("angle")} />
        <View style={styles.rest} />
      </View>
      <Note>{t("smartTask.turn.note")}</Note>
    </Drawer>
  );
}

const useStyles = designStyles({
  row: { zIndex: 1, flexDirection: "row", gap: 16 },
  first: { zIndex: 2, marginBottom: 20 },
  rest: { flex: 1 },
});
