import AlarmClock from "lucide-react-native/icons/alarm-clock";
import BatteryLow from "lucide-react-native/icons/battery-low";
import Eye from "lucide-react-native/icons/eye";
import Hourglass from "lucide-react-native/icons/hourglass";
import MessagesSquare from "lucide-react-native/icons/messages-square";
import Mic from "lucide-react-native/icons/mic";
import Move from "lucide-react-native/icons/move";
import PersonStanding from "lucide-react-native/icons/person-standing";
import Pointer from "lucide-react-native/icons/pointer";
import Repeat from "lucide-react-native/icons/repeat";
import RotateCw from "lucide-react-native/icons/rotate-cw";
import Speech from "lucide-react-native/icons/speech";
import Zap from "lucide-react-native/icons/zap";

import type { Drawing } from "@/core/views/Icon";
import type { TextKey } from "@/texts";

import { triggerKindOf } from "../model/triggers";

/** The title and icon of a card. Works have a picture instead of an icon. */
type CardLook = { title: TextKey; icon?: Drawing };

/** The looks of all cards, by the kind of the trigger or the type of the action. */
export const cardLooks = {
  manual: { title: "smartTask.trigger.manual", icon: Pointer },
  timed: { title: "smartTask.trigger.timed", icon: AlarmClock },
  voice: { title: "smartTask.trigger.voiceTrigger", icon: Mic },
  visual: { title: "smartTask.trigger.visualTrigger", icon: Eye },
  move: { title: "smartTask.actions.move", icon: Move },
  turn: { title: "smartTask.actions.turn", icon: RotateCw },
  wait: { title: "smartTask.actions.wait", icon: Hourglass },
  loop: { title: "smartTask.actions.loop", icon: Repeat },
  custom_voice: { title: "smartTask.actions.customVoice", icon: Speech },
  low_power: { title: "smartTask.actions.lowPower", icon: BatteryLow },
  pose: { title: "smartTask.actions.pose", icon: PersonStanding },
  dialogue: { title: "smartTask.actions.dialogue", icon: MessagesSquare },
  action_run: { title: "smartTask.actions.materialAction" },
  dance_run: { title: "smartTask.actions.materialDance" },
  choreography_run: { title: "smartTask.actions.materialChoreography" },
  video_imitation_run: { title: "smartTask.actions.materialVideoImitation" },
  teaching_run: { title: "smartTask.actions.materialTeaching" },
} as const satisfies Record<string, CardLook>;

const isKnown = (name: string): name is keyof typeof cardLooks => Object.hasOwn(cardLooks, name);

/** The head of a branch has the type "trigger", too. It shows the word "Trigger" instead of its stored label. */
export function cardLookOf({ type, title }: { type: string; title: string }): Partial<CardLook> {
  const name = type === "trigger" ? triggerKindOf(title) : type;
  if (name && isKnown(name)) return cardLooks[name];
  return { icon: Zap, title: type === "trigger" ? "smartTask.canvas.trigger" : undefined };
}
