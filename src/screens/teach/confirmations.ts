import { colors } from "@/core/design/colors";
import type { Confirmation } from "@/core/overlays/useConfirm";
import { i18n, hasLongWords } from "@/texts";

/** Dialogs after which the robot moves: it leaves the teaching mode, or plays a recording. */
const moving = (name: "finish" | "back" | "run") => ({
  title: i18n.t(`manualTeach.dialogs.${name}.title`),
  content: i18n.t(`manualTeach.dialogs.${name}.content`),
  confirmText: i18n.t("manualTeach.buttons.confirm"),
  confirmMoves: true,
});
/** In design pixels. */
const longTextHeight = () => (hasLongWords() ? 338 : 298);

export const confirmations = {
  notStarted: () => ({
    content: i18n.t("manualTeach.dialogs.notStarted.content"),
    confirmText: i18n.t("manualTeach.dialogs.notStarted.confirm"),
  }),
  finish: () => ({ ...moving("finish"), width: 420, height: longTextHeight() }),
  leave: () => ({
    ...moving("back"),
    cancelText: i18n.t("common.exitDialog.continueEdit"),
    width: hasLongWords() ? 480 : 420,
    height: longTextHeight(),
  }),
  trial: () => moving("run"),
  overwrite: () => ({
    content: i18n.t("manualTeach.dialogs.overwrite.content"),
    confirmText: i18n.t("common.overwrite"),
    confirmTextColor: colors.stopText,
    // After the export, the robot leaves the teaching mode.
    confirmMoves: true,
  }),
} satisfies Record<string, () => Confirmation>;
