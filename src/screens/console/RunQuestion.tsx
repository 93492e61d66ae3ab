import { LowBatteryDialog } from "@/content/run/LowBatteryDialog";
import { runWork } from "@/content/run/runWork";
import type { WorkItem } from "@/content/works/WorkItem";
import { ConfirmDialog } from "@/core/overlays/ConfirmDialog";
import { useTranslation } from "@/texts";

import { HighDifficultyConfirmDialog } from "./HighDifficultyConfirmDialog";
import { isShort, type questionAbout } from "./questionAbout";

type RunQuestionProps = {
  /** The work that runs once the user agrees, whatever the lists show by then. */
  work?: WorkItem;
  about?: ReturnType<typeof questionAbout>;
  onClose: () => void;
  /** The address of one of its files no longer holds. */
  onRefused: () => void;
};

/** Stands between the user's wish and the robot's movement. */
export function RunQuestion({ work, about, onClose, onRefused }: RunQuestionProps) {
  const { t } = useTranslation();
  const run = () => {
    onClose();
    if (work) runWork(work, onRefused);
  };
  return (
    <>
      <ConfirmDialog
        isOpen={about === "run"}
        title={t("console.run.confirmTitle")}
        content={t("console.run.confirmContent")}
        confirmText={t("common.confirm")}
        confirmMoves
        onCancel={onClose}
        onConfirm={run}
      />
      <HighDifficultyConfirmDialog
        isOpen={about === "risk"}
        safetyDistance={work?.safetyDistance}
        onCancel={onClose}
        onConfirm={run}
      />
      <LowBatteryDialog isOpen={about === "battery"} isShort={work && isShort(work)} onClose={onClose} />
    </>
  );
}
