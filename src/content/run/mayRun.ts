import { getIsSim } from "@/core/buildSwitches";
import { toastApi } from "@/core/overlays/toastApi";
import type { Confirm, Confirmation } from "@/core/overlays/useConfirm";
import { robotNow } from "@/robot-link";
import { i18n, hasLongWords } from "@/texts";

type Length = {
  /** True for a single action or a taught motion, which need less power than a dance. */
  isShort?: boolean;
};

const lowBattery = ({ isShort }: Length): Confirmation => ({
  title: i18n.t("common.dance.lowBatteryTitle"),
  content: i18n.t(isShort ? "common.dance.actionLowBatteryContent" : "common.dance.lowBatteryContent"),
  showCancel: false,
  confirmText: i18n.t("common.confirm"),
  height: hasLongWords() ? 380 : 310,
});

/** Resolves to true if the battery is sufficient and the user agrees that the robot moves. */
export const mayRun = async (confirm: Confirm, confirmation: Confirmation) =>
  (await checkBattery(confirm)) && confirm({ ...confirmation, confirmMoves: true });

/**
 * Whether the battery is sufficient for a performance. If not, the robot might fall, so a dialog tells the user. A
 * level that the robot has not reported yet counts as empty. If no robot is connected, a toast says so.
 */
export async function checkBattery(confirm: Confirm, length: Length = {}) {
  const { isConnected, battery: reported } = robotNow();
  const battery = Number(reported);
  const isLow = !getIsSim() && (length.isShort ? battery <= 10 : battery < 30);
  if (isLow && !isConnected) toastApi.error(i18n.t("common.runner.robotDisconnected"));
  else if (isLow) await confirm(lowBattery(length));
  return !isLow;
}
