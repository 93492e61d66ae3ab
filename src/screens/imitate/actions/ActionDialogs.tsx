import { ExportNameModal } from "@/content/export/ExportNameModal";
import { LowBatteryDialog } from "@/content/run/LowBatteryDialog";
import { ConfirmDialog } from "@/core/overlays/ConfirmDialog";
import { useTranslation } from "@/texts";

import type { GenerateRecord } from "../records/GenerateRecord";

/** What is asked or told by now, and the task that it is about. */
export type Action = { about: "battery" | "run" | "posture" | "export" | "delete"; record: GenerateRecord };

type ActionDialogsProps = {
  action?: Action;
  isStanding: () => boolean;
  onChange: (action?: Action) => void;
  onStartRobot: () => void;
  onRunOnDevice: (record: GenerateRecord) => void;
  onExport: (record: GenerateRecord, name: string) => void;
  onDelete: (record: GenerateRecord) => void;
};

/** Each answer closes its dialog first. */
export function ActionDialogs({ action, isStanding, onChange, ...handlers }: ActionDialogsProps) {
  const { t } = useTranslation();
  const close = () => onChange(undefined);
  const then = (act: (record: GenerateRecord) => void) => () => {
    close();
    if (action) act(action.record);
  };
  const run = then((record) => {
    // It may have been stopped while the dialog was open.
    if (isStanding()) handlers.onRunOnDevice(record);
    else onChange({ about: "posture", record });
  });
  return (
    <>
      <LowBatteryDialog isOpen={action?.about === "battery"} onClose={close} />
      <ConfirmDialog
        isOpen={action?.about === "run"}
        title={t("imitate.sendToRobotTitle")}
        content={t("imitate.sendToRobotContent")}
        width={460}
        height={280}
        confirmText={t("imitate.ok")}
        confirmMoves
        onCancel={close}
        onConfirm={run}
      />
      <ConfirmDialog
        isOpen={action?.about === "posture"}
        title={t("imitate.trialRunFailedTitle")}
        content={t("imitate.notWalkContent")}
        confirmText={t("imitate.goStartRobot")}
        onCancel={close}
        onConfirm={then(handlers.onStartRobot)}
      />
      <ConfirmDialog
        isOpen={action?.about === "delete"}
        content={t("imitate.deleteWorkConfirm")}
        onCancel={close}
        onConfirm={then(handlers.onDelete)}
      />
      <ExportNameModal
        isOpen={action?.about === "export"}
        onClose={close}
        onSubmit={(name) => action && handlers.onExport(action.record, name)}
      />
    </>
  );
}
