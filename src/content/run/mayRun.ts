import { getIsSim } from "@/core/buildSwitches";
import { toastApi } from "@/core/overlays/toastApi";
import type { Ask, Question } from "@/core/overlays/useQuestion";
import { robotNow } from "@/robot-link";
import { i18n, isWordy } from "@/texts";

/** A single action is short, a dance is not. */
type Length = { isShort?: boolean };

const lowBattery = ({ isShort }: Length): Question => ({
  title: i18n.t("common.dance.lowBatteryTitle"),
  content: i18n.t(isShort ? "common.dance.actionLowBatteryContent" : "common.dance.lowBatteryContent"),
  showCancel: false,
  confirmText: i18n.t("common.confirm"),
  height: isWordy() ? 380 : 310,
});

/** Asks before the robot performs something. With too little power for that, the user is told so instead. */
export const mayRun = async (ask: Ask, question: Question, length: Length = {}) =>
  (await hasPower(ask, length)) && ask({ ...question, confirmMoves: true });

/**
 * Whether there is power enough to perform something; if not, the robot may fall, and the user is told so. What is short
 * takes less. Not yet reported, the battery counts as empty; but nobody is sent to charge a robot that is not there.
 */
export async function hasPower(ask: Ask, length: Length = {}) {
  const { isConnected, battery: reported } = robotNow();
  const battery = Number(reported);
  const isLow = !getIsSim() && (length.isShort ? battery <= 10 : battery < 30);
  if (isLow && !isConnected) toastApi.error(i18n.t("common.runner.robotDisconnected"));
  else if (isLow) await ask(lowBattery(length));
  return !isLow;
}
