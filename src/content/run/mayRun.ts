import type { Ask, Question } from "@/core/overlays/useQuestion";
import { i18n } from "@/texts";

import { isBatteryLow } from "./isBatteryLow";

/** A single action is short, a dance is not. */
type Length = { isShort?: boolean };

const lowBattery = ({ isShort }: Length): Question => ({
  title: i18n.t("console.dance.lowBatteryTitle"),
  content: i18n.t(isShort ? "console.dance.actionLowBatteryContent" : "console.dance.lowBatteryContent"),
  showCancel: false,
  confirmText: i18n.t("common.confirm"),
});

/** Asks before the robot performs something. With too little power for that, the user is told so instead. */
export async function mayRun(ask: Ask, question: Question, length: Length = {}) {
  const isLow = isBatteryLow(length);
  return (await ask(isLow ? lowBattery(length) : { ...question, confirmMoves: true })) && !isLow;
}
