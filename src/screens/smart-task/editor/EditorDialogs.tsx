import { LowBatteryDialog } from "@/content/run/LowBatteryDialog";
import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { isPlainName } from "@/core/isPlainName";
import { ConfirmDialog } from "@/core/overlays/ConfirmDialog";
import { InputDialog } from "@/core/overlays/InputDialog";
import { Lines } from "@/core/views/Lines";
import { useIsWordy, useTranslation } from "@/texts";

export type EditorQuestion = "rename" | "export" | "exit" | "run" | "battery" | "branch" | "delete";

type EditorDialogsProps = {
  question?: EditorQuestion;
  name: string;
  onClose: () => void;
  onRename: (name: string) => void;
  onExport: (isActive: boolean) => void;
  onExit: () => void;
  onRun: () => void;
  onDelete: () => void;
};

/** All that the editor asks; each answer closes its question first. */
export function EditorDialogs({ question, name, onClose, ...answers }: EditorDialogsProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const isWordy = useIsWordy();
  const then = (answer: () => void) => () => {
    onClose();
    answer();
  };
  return (
    <>
      <InputDialog
        isOpen={question === "rename"}
        title={t("smartTask.nameDialog.title")}
        placeholder={t("smartTask.nameDialog.placeholder")}
        initialValue={name}
        validate={isPlainName}
        errorHint={t("smartTask.nameDialog.errorHint")}
        showClearButton
        cancelText={t("common.cancel")}
        submitText={t("smartTask.config.save")}
        onClose={onClose}
        onSubmit={(text) => {
          onClose();
          if (text.trim()) answers.onRename(text.trim());
        }}
      />
      <ConfirmDialog
        isOpen={question === "export"}
        width={isWordy ? 600 : 450}
        height={isWordy ? 280 : 240}
        title={t("smartTask.exportDialog.title")}
        cancelText={t("smartTask.exportDialog.onlyExport")}
        cancelTextColor={colors.text}
        confirmText={t("smartTask.exportDialog.exportAndEnable")}
        onClose={onClose}
        onCancel={then(() => answers.onExport(false))}
        onConfirm={then(() => answers.onExport(true))}
      >
        <Lines style={styles.tips}>
          {[1, 2, 3].map((tip) => t(`smartTask.exportDialog.tip${tip as 1 | 2 | 3}`)).join("\n")}
        </Lines>
      </ConfirmDialog>
      <ConfirmDialog
        isOpen={question === "exit"}
        width={420}
        height={isWordy ? 340 : 282}
        title={t("smartTask.exitDialog.title")}
        content={t("smartTask.exitDialog.content")}
        cancelText={t("smartTask.exitDialog.continueEdit")}
        confirmText={t("smartTask.exitDialog.confirm")}
        onCancel={onClose}
        onConfirm={then(answers.onExit)}
      />
      <ConfirmDialog
        isOpen={question === "run"}
        width={400}
        height={320}
        title={t("smartTask.dialogs.runTitle")}
        content={t("smartTask.dialogs.runContent")}
        confirmText={t("smartTask.dialogs.startNow")}
        confirmMoves
        onCancel={onClose}
        onConfirm={then(answers.onRun)}
      />
      <LowBatteryDialog isOpen={question === "battery"} onClose={onClose} />
      <ConfirmDialog
        isOpen={question === "branch"}
        width={400}
        height={310}
        title={t("smartTask.dialogs.branchInfoTitle")}
        content={t("smartTask.dialogs.branchInfoContent")}
        confirmText={t("smartTask.dialogs.gotIt")}
        onCancel={onClose}
        onConfirm={onClose}
      />
      <ConfirmDialog
        isOpen={question === "delete"}
        content={t("smartTask.dialogs.deleteContent")}
        onCancel={onClose}
        onConfirm={then(answers.onDelete)}
      />
    </>
  );
}

const useStyles = designStyles({
  tips: { fontSize: 20, lineHeight: 32, color: colors.body },
});
