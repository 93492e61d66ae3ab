import type { Confirm } from "@/core/overlays/useConfirm";
import { deviceStorage } from "@/platform/deviceStorage";
import { i18n } from "@/texts";

const keyOf = (task: string) => `ask_before_run_${task}`;

/** Whether the user wants to be asked before this smart task runs. */
export const readAskBeforeRun = async (task: string) =>
  (await deviceStorage.getItem(keyOf(task)).catch(() => null)) === "1";

const warn = (error: unknown) => console.warn("[SmartTask] the choice was not saved", error);
export const saveAskBeforeRun = (task: string, asks: boolean) =>
  deviceStorage.setItem(keyOf(task), asks ? "1" : "0").catch(warn);
export const forgetAskBeforeRun = (task: string) => deviceStorage.removeItem(keyOf(task)).catch(warn);

/**
 * Asks the user before a task is enabled, if the user has chosen to be asked about this task. Every run that starts in
 * the app is confirmed anyway, but the trigger of an enabled task may start it at any time.
 */
export const mayEnable = async (confirm: Confirm, task: string) =>
  !(await readAskBeforeRun(task)) ||
  confirm({
    title: i18n.t("smartTask.exportDialog.title"),
    content: i18n.t("common.safeSurroundings"),
    confirmText: i18n.t("common.confirm"),
  });
