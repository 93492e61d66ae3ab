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

import type { ActionKind } from "../model/actions";

/** By the type of an action, or the title of a trigger. */
const icons: Record<ActionKind, Drawing> & Record<string, Drawing> = {
  move: Move,
  turn: RotateCw,
  wait: Hourglass,
  loop: Repeat,
  custom_voice: Speech,
  low_power: BatteryLow,
  pose: PersonStanding,
  dialogue: MessagesSquare,
  定时触发: AlarmClock,
  手动触发: Pointer,
  语音触发: Mic,
  视觉触发: Eye,
};
export const iconOf = (type: string, title: string) => {
  const name = type === "trigger" ? title : type;
  return Object.hasOwn(icons, name) ? icons[name]! : Zap;
};
