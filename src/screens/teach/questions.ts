import { colors } from "@/core/design/colors";
import type { ConfirmDialogProps } from "@/core/overlays/ConfirmDialog";
import { i18n, useLocaleStore } from "@/texts";

type Question = Omit<ConfirmDialogProps, "isOpen" | "onCancel" | "onConfirm">;

const isEnglish = () => useLocaleStore.getState().locale === "en";

/** What the room asks and tells. */
export const questions = {
  lowBattery: () => ({
    title: i18n.t("console.dance.lowBatteryTitle"),
    content: i18n.t("console.dance.actionLowBatteryContent"),
    showCancel: false,
    confirmText: i18n.t("common.confirm"),
    height: isEnglish() ? 380 : 310,
  }),
  notStarted: () => ({
    content: i18n.t("manualTeach.dialogs.notStarted.content"),
    confirmText: i18n.t("manualTeach.dialogs.notStarted.confirm"),
  }),
  finish: () => ({
    title: i18n.t("manualTeach.dialogs.finish.title"),
    content: i18n.t("manualTeach.dialogs.finish.content"),
    confirmText: i18n.t("manualTeach.buttons.confirm"),
    confirmMoves: true,
    width: 420,
    height: isEnglish() ? 338 : 298,
  }),
  leave: () => ({
    title: i18n.t("manualTeach.dialogs.back.title"),
    content: i18n.t("manualTeach.dialogs.back.content"),
    cancelText: i18n.t("manualTeach.buttons.continueEdit"),
    confirmText: i18n.t("manualTeach.buttons.confirm"),
    confirmMoves: true,
    width: isEnglish() ? 480 : 420,
    height: isEnglish() ? 338 : 298,
  }),
  trial: () => ({
    title: i18n.t("manualTeach.dialogs.run.title"),
    content: i18n.t("manualTeach.dialogs.run.content"),
    confirmText: i18n.t("manualTeach.buttons.confirm"),
    confirmMoves: true,
  }),
  overwrite: () => ({
    content: i18n.t("manualTeach.dialogs.overwrite.content"),
    confirmText: i18n.t("manualTeach.dialogs.overwrite.confirm"),
    confirmTextColor: colors.stopText,
    // Behind the export, it leaves teaching mode.
    confirmMoves: true,
  }),
} satisfies Record<string, () => Question>;
