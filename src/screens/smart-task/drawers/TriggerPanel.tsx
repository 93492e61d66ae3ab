import Zap from "lucide-react-native/icons/zap";

import askLight from "@/assets/smart-task/ask-light.webp";
import ask from "@/assets/smart-task/ask.webp";
import { useTranslation } from "@/texts";

import { cardLooks } from "../canvas/cardLooks";
import { TRIGGER_KINDS, type TriggerKind } from "../model/triggers";
import { TRIGGER_COLOR } from "../model/workflow";
import { ChoiceRow } from "./ChoiceRow";
import { Drawer } from "./Drawer";

type TriggerPanelProps = {
  selected?: TriggerKind;
  onSelect: (kind: "manual") => void;
  onDelete?: () => void;
  onClose: () => void;
};

/**
 * Lets the user choose a trigger. Only the manual trigger is available yet, but tasks from elsewhere can have others.
 */
export function TriggerPanel({ selected, onSelect, ...frame }: TriggerPanelProps) {
  const { t } = useTranslation();
  return (
    <Drawer
      {...frame}
      icon={Zap}
      title={t("smartTask.trigger.title")}
      picture={{ picture: ask, light: askLight, height: 190 }}
    >
      {TRIGGER_KINDS.map((kind) => (
        <ChoiceRow
          key={kind}
          icon={cardLooks[kind].icon}
          label={t(`smartTask.trigger.${kind}`)}
          color={TRIGGER_COLOR}
          isChosen={kind === "manual" && kind === selected}
          onPress={kind === "manual" ? () => onSelect(kind) : undefined}
        />
      ))}
    </Drawer>
  );
}
