import { colors } from "@/core/design/colors";
import type { ConfirmDialogProps } from "@/core/overlays/ConfirmDialog";
import { i18n, isWordy } from "@/texts";

type Question = Omit<ConfirmDialogProps, "isOpen" | "onCancel" | "onConfirm">;

/** What the room asks and tells. */
export const questions = {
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
    height: isWordy() ? 338 : 298,
  }),
  doubt: () => ({
    title: i18n.t("manualTeach.dialogs.doubt.title"),
    content: i18n.t("manualTeach.dialogs.doubt.content"),
    cancelText: i18n.t("manualTeach.buttons.continueEdit"),
    confirmText: i18n.t("manualTeach.dialogs.doubt.confirm"),
    confirmMoves: true,
    width: isWordy() ? 480 : 420,
    height: isWordy() ? 338 : 298,
  }),
  ended: () => ({
    title: i18n.t("manualTeach.dialogs.doubt.title"),
    content: i18n.t("manualTeach.dialogs.doubt.ended"),
    confirmText: i18n.t("manualTeach.dialogs.doubt.confirm"),
    confirmMoves: true,
    width: 420,
  }),
  leave: () => ({
    title: i18n.t("manualTeach.dialogs.back.title"),
    content: i18n.t("manualTeach.dialogs.back.content"),
    cancelText: i18n.t("manualTeach.buttons.continueEdit"),
    confirmText: i18n.t("manualTeach.buttons.confirm"),
    confirmMoves: true,
    width: isWordy() ? 480 : 420,
    height: isWordy() ? 338 : 298,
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
