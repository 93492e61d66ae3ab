import RotateCw from "lucide-react-native/icons/rotate-cw";
import { View } from "react-native";

import turnLight from "@/assets/smart-task/turn-light.webp";
import turn from "@/assets/smart-task/turn.webp";
import { designStyles } from "@/core/design/designStyles";
import { useTranslation } from "@/texts";

import type { TurnConfig } from "../model/walks";
import type { ConfigPanelProps } from "./ConfigPanelProps";
import { Drawer } from "./Drawer";
import { Note } from "./fields";
import { OptionField } from "./OptionField";
import { angleOptions, speedOptions, turnDirectionOptions } from "./options";
import { useConfig } from "./useConfig";

export function TurnConfigPanel({ initialConfig, onSave, onSwitch, ...frame }: ConfigPanelProps<TurnConfig>) {
  const styles = useStyles();
  const { t } = useTranslation();
  const { config, listOf } = useConfig({ speed: "缓慢", direction: "向左转", angle: "30", ...initialConfig });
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
        <OptionField
          label={t("smartTask.config.direction")}
          options={turnDirectionOptions}
          isRequired
          {...listOf("direction")}
        />
        <OptionField label={t("smartTask.config.speed")} options={speedOptions} isRequired {...listOf("speed")} />
      </View>
      <View style={styles.row}>
        <OptionField
          label={t("smartTask.config.angle")}
          options={angleOptions}
          unit="°"
          isRequired
          {...listOf("angle")}
        />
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
