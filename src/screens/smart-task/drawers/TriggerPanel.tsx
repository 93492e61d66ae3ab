import AlarmClock from "lucide-react-native/icons/alarm-clock";
import Eye from "lucide-react-native/icons/eye";
import Mic from "lucide-react-native/icons/mic";
import Pointer from "lucide-react-native/icons/pointer";
import Zap from "lucide-react-native/icons/zap";
import { View } from "react-native";

import askLight from "@/assets/smart-task/ask-light.webp";
import ask from "@/assets/smart-task/ask.webp";
import { designStyles } from "@/core/design/designStyles";
import { useTranslation } from "@/texts";

import type { TriggerKind } from "../model/triggers";
import { TRIGGER_COLOR } from "../model/workflow";
import { ChoiceRow } from "./ChoiceRow";
import { Drawer } from "./Drawer";

const kinds = [
  ["manual", Pointer],
  ["timed", AlarmClock],
  ["voice", Mic],
  ["visual", Eye],
] as const;

type TriggerPanelProps = {
  selected?: TriggerKind;
  onSelect: (kind: "manual") => void;
  onDelete?: () => void;
  onClose: () => void;
};

/** What sets the task off. Only a press can be chosen yet; other triggers come with tasks from elsewhere. */
export function TriggerPanel({ selected, onSelect, ...frame }: TriggerPanelProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  return (
    <Drawer
      {...frame}
      icon={Zap}
      title={t("smartTask.trigger.title")}
      picture={{ picture: ask, light: askLight, height: 190 }}
    >
      <View style={styles.rows}>
        {kinds.map(([kind, icon]) => (
          <ChoiceRow
            key={kind}
            icon={icon}
            label={t(`smartTask.trigger.${kind}`)}
            color={TRIGGER_COLOR}
            isChosen={kind === "manual" && kind === selected}
            onPress={kind === "manual" ? () => onSelect(kind) : undefined}
          />
        ))}
      </View>
    </Drawer>
  );
}

const useStyles = designStyles({ rows: { gap: 16 } });
