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
export const mayRun = async (ask: Ask, question: Question, length: Length = {}) =>
  (await hasPower(ask, length)) && ask({ ...question, confirmMoves: true });

/** Whether there is power enough to perform something; if not, the user is told. */
export async function hasPower(ask: Ask, length: Length = {}) {
  const isLow = isBatteryLow(length);
  if (isLow) await ask(lowBattery(length));
  return !isLow;
}
