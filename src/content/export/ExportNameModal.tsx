import { useState } from "react";
import { View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { useFlow } from "@/core/flow";
import { isPlainName } from "@/core/isPlainName";
import { DialogCard } from "@/core/overlays/DialogCard";
import { DialogFooter } from "@/core/overlays/DialogFooter";
import { toastApi } from "@/core/overlays/toastApi";
import { useConfirm } from "@/core/overlays/useConfirm";
import { NameField } from "@/core/views/controls/NameField";
import { Lines } from "@/core/views/Lines";
import { useTranslation } from "@/texts";

import { getDanceLibraryList } from "../cloud/contentApi";
import { ownerNow } from "../ownerNow";
import { normalizeHubDanceType } from "../works/DanceItem";

type ExportNameModalProps = {
  isOpen: boolean;
  /**
   * An imitation may replace another one with the same name if the user agrees. Taught motions are in another library,
   * which refuses a name that is taken.
   */
  kind?: "imitation" | "teaching";
  /** The tips below the field. They replace the default tip, and each one has a line of its own. */
  tips?: string[];
  /** Called whenever the dialog closes, also after `onSubmit`. */
  onClose: () => void;
  onSubmit: (name: string) => void;
};

const MAX_LENGTH = 10;

/** Asks for the name under which a work is to be exported. The caller does the export. */
export const ExportNameModal = ({ isOpen, ...dialog }: ExportNameModalProps) => isOpen && <OpenDialog {...dialog} />;

function OpenDialog({ kind = "imitation", tips, onClose, onSubmit }: Omit<ExportNameModalProps, "isOpen">) {
  const styles = useStyles();
  const { t } = useTranslation();
  const { confirm, confirmDialog } = useConfirm();
  const [text, setText] = useState("");
  const name = text.trim();
  const isValid = isPlainName(name);
  // If the works can't be loaded, the flow ends. The dialog stays open with the name, so that the user can try again.
  const submission = useFlow(async (step, name: string) => {
    const works = kind === "imitation" ? await step(getDanceLibraryList(ownerNow().robotType)) : [];
    const old = works.find(({ dance_name }) => dance_name === name);
    // An imitation can't replace a choreography: if the export failed, the work would be a mixture of both.
    if (normalizeHubDanceType(old?.dance_type) === "choreography") return toastApi.error(t("common.nameTaken"));
    const overwrite = { content: t("common.overwriteConfirm"), confirmText: t("common.overwrite") };
    if (!old || (await step(confirm(overwrite)))) onSubmit(name);
    onClose();
  });
  return (
    <>
      <DialogCard
        isOpen
        hasCross
        width={560}
        minHeight={364}
        title={t("common.exportDialog.exportTitle")}
        onClose={onClose}
      >
        <View style={styles.body}>
          <NameField
            label={t("common.exportDialog.workNameLabel")}
            placeholder={t("common.exportDialog.workNamePlaceholder")}
            maxLength={MAX_LENGTH}
            value={text}
            error={name && !isValid ? t("common.invalidNameChars") : undefined}
            onChangeText={(typed) => setText(typed.slice(0, MAX_LENGTH))}
          />
          <View style={styles.tips}>
            <Lines style={styles.tip}>{(tips ?? [t("common.exportDialog.exportDefaultTip")]).join("\n")}</Lines>
          </View>
        </View>
        <DialogFooter
          buttons={[
            { label: t("common.cancel"), onPress: onClose },
            {
              label: t("common.exportDialog.export"),
              color: colors.warm,
              isMain: true,
              disabled: !isValid || submission.isRunning,
              onPress: () => submission.run(name),
            },
          ]}
        />
      </DialogCard>
      {confirmDialog}
    </>
  );
}

const useStyles = designStyles({
  body: { flexGrow: 1, paddingHorizontal: 24, paddingTop: 24, paddingBottom: 32 },
  tips: { marginTop: 16 },
  tip: { fontSize: 18, lineHeight: 26, color: colors.body },
});
