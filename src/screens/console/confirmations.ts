import type { Confirmation } from "@/core/overlays/useConfirm";
import { i18n, type TextKey } from "@/texts";

export const confirmations = {
  run: () => ({
    title: i18n.t("common.sendToRobotTitle"),
    content: i18n.t("common.safeSurroundings"),
    confirmText: i18n.t("common.confirm"),
    confirmMoves: true,
  }),
  /** Explains why an action is not possible while a task is running. */
  running: (refused: TextKey) => ({
    title: i18n.t(refused),
    content: i18n.t("common.robotRunning"),
    width: 410,
    height: 250,
    showCancel: false,
    confirmText: i18n.t("common.gotIt"),
  }),
} satisfies Record<string, (refused: TextKey) => Confirmation>;
