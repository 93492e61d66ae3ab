import { ConfirmDialog } from "@/core/overlays/ConfirmDialog";
import { useIsWordy, useTranslation } from "@/texts";

type LowBatteryDialogProps = {
  isOpen: boolean;
  /** A single action, not a dance. */
  isShort?: boolean;
  onClose: () => void;
};

/** Instead of the question whether to run: see `isBatteryLow`. */
export function LowBatteryDialog({ isOpen, isShort = false, onClose }: LowBatteryDialogProps) {
  const { t } = useTranslation();
  const isWordy = useIsWordy();
  return (
    <ConfirmDialog
      isOpen={isOpen}
      title={t("console.dance.lowBatteryTitle")}
      content={t(isShort ? "console.dance.actionLowBatteryContent" : "console.dance.lowBatteryContent")}
      height={isWordy ? 380 : 310}
      showCancel={false}
      confirmText={t("common.confirm")}
      onConfirm={onClose}
    />
  );
}
