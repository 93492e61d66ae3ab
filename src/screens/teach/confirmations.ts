import { colors } from "@/core/design/colors";
import type { Confirmation } from "@/core/overlays/useConfirm";
import { i18n, hasLongWords } from "@/texts";

/** Dialogs after which the robot moves: it leaves the teaching mode, or plays a recording. */
const moving = (name: "finish" | "doubt" | "back" | "run") => ({
  title: i18n.t(`manualTeach.dialogs.${name}.title`),
  content: i18n.t(`manualTeach.dialogs.${name}.content`),
  confirmText: i18n.t("manualTeach.buttons.confirm"),
  confirmMoves: true,
});
/** For dialogs with a long text. */
const wide = () => ({ width: hasLongWords() ? 480 : 420, height: hasLongWords() ? 338 : 298 });
const goOn = () => ({ ...wide(), cancelText: i18n.t("common.exitDialog.continueEdit") });
const startOver = () => ({ ...moving("doubt"), confirmText: i18n.t("manualTeach.dialogs.doubt.confirm") });

/** The dialogs of this screen. */
export const confirmations = {
  notStarted: () => ({
    content: i18n.t("manualTeach.dialogs.notStarted.content"),
    confirmText: i18n.t("manualTeach.dialogs.notStarted.confirm"),
  }),
  finish: () => ({ ...moving("finish"), ...wide(), width: 420 }),
  doubt: () => ({ ...startOver(), ...goOn() }),
  ended: () => ({ ...startOver(), content: i18n.t("manualTeach.dialogs.doubt.ended"), width: 420 }),
  leave: () => ({ ...moving("back"), ...goOn() }),
  trial: () => moving("run"),
  unread: () => ({
    content: i18n.t("manualTeach.dialogs.unread"),
    confirmText: i18n.t("common.confirm"),
    confirmMoves: true,
  }),
  overwrite: () => ({
    content: i18n.t("manualTeach.dialogs.overwrite.content"),
    confirmText: i18n.t("common.overwrite"),
    confirmTextColor: colors.stopText,
    // After the export, the robot leaves the teaching mode.
    confirmMoves: true,
  }),
} satisfies Record<string, () => Confirmation>;
