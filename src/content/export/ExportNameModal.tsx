import { useFlow } from "@/core/flow";
import { DialogCard } from "@/core/overlays/DialogCard";
import { useConfirm } from "@/core/overlays/useConfirm";
import { useTranslation } from "@/texts";

import { getDanceLibraryList } from "../cloud/contentApi";
import { ownerNow } from "../ownerNow";
import { ExportForm } from "./ExportForm";

type ExportNameModalProps = {
  isOpen: boolean;
  /**
   * A dance may replace another one with the same name if the user agrees. Teachings are in another library, which
   * refuses a name that is taken.
   */
  kind?: "dance" | "teaching";
  /** The tips below the field. They replace the default tip, and each one has a line of its own. */
  tips?: string[];
  /** Always called at the end, also after `onSubmit`. */
  onClose: () => void;
  /** `mayReplace`: the user agrees that a work with this name is replaced. */
  onSubmit: (name: string, mayReplace: boolean) => void;
};

/** Asks for the name under which a work is to be exported. The caller does the export. */
export const ExportNameModal = ({ isOpen, ...dialog }: ExportNameModalProps) => isOpen && <OpenDialog {...dialog} />;

function OpenDialog({ kind = "dance", tips, onClose, onSubmit }: Omit<ExportNameModalProps, "isOpen">) {
  const { t } = useTranslation();
  const { confirm, confirmDialog } = useConfirm();
  // If `fetchNames` fails, the flow ends. The dialog stays open with the name, so that the user can try again.
  const submission = useFlow(async (step, name: string) => {
    const taken = kind === "dance" ? await step(fetchNames()) : [];
    const overwrite = { content: t("common.overwriteConfirm"), confirmText: t("common.overwrite") };
    const isTaken = taken.includes(name);
    if (isTaken && !(await step(confirm(overwrite)))) return onClose();
    onSubmit(name, isTaken);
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
        <ExportForm
          tips={tips ?? [t("common.exportDialog.exportDefaultTip")]}
          isBusy={submission.isRunning}
          onCancel={onClose}
          onSubmit={submission.run}
        />
      </DialogCard>
      {confirmDialog}
    </>
  );
}

/** The names of all dances for the type of the connected robot. */
async function fetchNames() {
  const { robotType } = ownerNow();
  return (await getDanceLibraryList(robotType)).map(({ dance_name }) => dance_name);
}
