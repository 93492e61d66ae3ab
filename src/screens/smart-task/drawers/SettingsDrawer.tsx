import { type ComponentType, useState } from "react";

import moveLight from "@/assets/smart-task/move-light.webp";
import move from "@/assets/smart-task/move.webp";
import turnLight from "@/assets/smart-task/turn-light.webp";
import turn from "@/assets/smart-task/turn.webp";
import { useTranslation } from "@/texts";

import { cardLooks } from "../canvas/cardLooks";
import type { ActionSettings } from "../model/actions";
import type { TriggerSettings } from "../model/triggers";
import { isValidDistance } from "../model/walks";
import { DialogueFields } from "./DialogueFields";
import { Drawer, type DrawerProps } from "./Drawer";
import type { FieldsProps } from "./fields";
import { ManualFields } from "./ManualFields";
import { MoveFields } from "./MoveFields";
import { TimedFields } from "./TimedFields";
import { TurnFields } from "./TurnFields";
import { VoiceFields } from "./VoiceFields";

type Settings = ActionSettings & TriggerSettings;
type Form<Config> = {
  Fields: ComponentType<FieldsProps<Config>>;
  picture?: DrawerProps["picture"];
  /** The settings can only be saved if this returns true. */
  isComplete?: (config: Config) => boolean;
};
const forms: { [Kind in keyof Settings]: Form<Settings[Kind]> } = {
  manual: { Fields: ManualFields },
  timed: { Fields: TimedFields },
  move: {
    Fields: MoveFields,
    picture: { picture: move, light: moveLight, height: 220 },
    // Without a valid distance, the robot would walk one metre.
    isComplete: ({ distance }) => isValidDistance(distance),
  },
  turn: { Fields: TurnFields, picture: { picture: turn, light: turnLight, height: 220 } },
  custom_voice: { Fields: VoiceFields },
  dialogue: { Fields: DialogueFields },
};

type SettingsDrawerProps<Kind extends keyof Settings> = {
  kind: Kind;
  initial: Settings[Kind];
  onSave: (config: Settings[Kind]) => void;
  /** Called with the unsaved settings when the user wants to choose another kind. */
  onSwitch: (config: Settings[Kind]) => void;
  onDelete?: () => void;
  onClose: () => void;
};

/** The settings of a trigger or an action. They take effect when the user saves them. */
export function SettingsDrawer<Kind extends keyof Settings>(props: SettingsDrawerProps<Kind>) {
  const { kind, initial, onSave, onSwitch, ...frame } = props;
  const { t } = useTranslation();
  const [config, setConfig] = useState(initial);
  const [isTried, setIsTried] = useState(false);
  const { Fields, picture, isComplete = () => true }: Form<Settings[Kind]> = forms[kind];
  const { title, icon } = cardLooks[kind];
  function change(changed: Partial<Settings[Kind]>) {
    const next = { ...config, ...changed };
    setConfig(next);
    // If the user clears the field again, the error comes back only at the next attempt to save.
    if (isComplete(next)) setIsTried(false);
  }
  return (
    <Drawer
      {...frame}
      icon={icon}
      title={t(title)}
      picture={picture}
      onSwitch={() => onSwitch(config)}
      onSave={() => (isComplete(config) ? onSave(config) : setIsTried(true))}
    >
      <Fields config={config} change={change} isTried={isTried} />
    </Drawer>
  );
}
