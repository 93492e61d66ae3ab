import { useFlow } from "@/core/flow";
import { DialogCard } from "@/core/overlays/DialogCard";
import { useQuestion } from "@/core/overlays/useQuestion";
import { useTranslation } from "@/texts";

import { getDanceLibraryList } from "../cloud/contentApi";
import { ownerNow } from "../ownerNow";
import { ExportForm } from "./ExportForm";

type ExportNameModalProps = {
  isOpen: boolean;
  /**
   * A dance may replace another one of its name, once the user has agreed. Teachings have a library of their own, which
   * refuses a name that is taken.
   */
  kind?: "dance" | "teaching";
  /** One line each, instead of the usual one. */
  tips?: string[];
  /** Called at every end, also behind `onSubmit`. */
  onClose: () => void;
  onSubmit: (name: string) => void;
};

/** Asks for the name under which a work is to be exported. The export itself is its caller's. */
export const ExportNameModal = ({ isOpen, ...dialog }: ExportNameModalProps) => isOpen && <OpenDialog {...dialog} />;

function OpenDialog({ kind = "dance", tips, onClose, onSubmit }: Omit<ExportNameModalProps, "isOpen">) {
  const { t } = useTranslation();
  const { ask, question } = useQuestion();
  // A lookup that fails ends it: the name is still there, and can be exported again.
  const submission = useFlow(async (step, name: string) => {
    const taken = kind === "dance" ? await step(fetchNames()) : [];
    const overwrite = { content: t("common.overwriteConfirm"), confirmText: t("common.overwrite") };
    if (taken.includes(name) && !(await step(ask(overwrite)))) return onClose();
    onSubmit(name);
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
      {question}
    </>
  );
}

/** Of all dances for robots like the connected one. */
async function fetchNames() {
  const { robotType } = ownerNow();
  return (await getDanceLibraryList(robotType)).map(({ dance_name }) => dance_name);
}
