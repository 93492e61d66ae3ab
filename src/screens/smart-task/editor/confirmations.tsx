import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import type { Confirmation } from "@/core/overlays/useConfirm";
import { Lines } from "@/core/views/Lines";
import { i18n, hasLongWords, useTranslation } from "@/texts";

export const confirmations = {
  run: () => ({
    width: 400,
    height: 320,
    title: i18n.t("common.trialRun"),
    content: i18n.t("smartTask.dialogs.runContent"),
    confirmText: i18n.t("smartTask.dialogs.startNow"),
  }),
  /** Asks whether to enable the trigger at once. */
  export: () => ({
    canClose: true,
    width: hasLongWords() ? 600 : 450,
    height: hasLongWords() ? 280 : 240,
    title: i18n.t("smartTask.exportDialog.title"),
    children: <Tips />,
    cancelText: i18n.t("smartTask.exportDialog.onlyExport"),
    cancelTextColor: colors.text,
    confirmText: i18n.t("smartTask.exportDialog.exportAndEnable"),
  }),
  leave: () => ({
    width: 420,
    height: hasLongWords() ? 340 : 282,
    title: i18n.t("common.exitDialog.title"),
    content: i18n.t("smartTask.exitDialog.content"),
    cancelText: i18n.t("common.exitDialog.continueEdit"),
    confirmText: i18n.t("smartTask.exitDialog.confirm"),
  }),
  aboutBranches: () => ({
    width: 400,
    height: 310,
    title: i18n.t("smartTask.dialogs.branchInfoTitle"),
    content: i18n.t("smartTask.dialogs.branchInfoContent"),
    confirmText: i18n.t("common.gotIt"),
  }),
  deletion: () => ({ content: i18n.t("smartTask.dialogs.deleteContent") }),
} satisfies Record<string, () => Confirmation>;

function Tips() {
  const styles = useStyles();
  const { t } = useTranslation();
  const tips = ([1, 2, 3] as const).map((tip) => t(`smartTask.exportDialog.tip${tip}`));
  return <Lines style={styles.tips}>{tips.join("\n")}</Lines>;
}

const useStyles = designStyles({ tips: { fontSize: 20, lineHeight: 32, color: colors.body } });
