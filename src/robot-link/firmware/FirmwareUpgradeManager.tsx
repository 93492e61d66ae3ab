import { useEffect } from "react";

import { colors } from "@/core/design/colors";
import { levels } from "@/core/overlays/levels";
import { Overlay } from "@/core/overlays/Overlay";
import { CalibrationModal } from "@/core/views/waiting/CalibrationModal";
import { useTranslation } from "@/texts";

import { useRobotStore } from "../useRobotStore";
import { useFirmwareUpgradeStore } from "./useFirmwareUpgradeStore";
import { useInstallationCover } from "./useInstallationCover";
import { useLatestPackage } from "./useLatestPackage";
import { useUpgradePolling } from "./useUpgradePolling";

/** Follows the firmware of the connected robot, and covers all screens while it is being installed. */
export function FirmwareUpgradeManager() {
  const { t } = useTranslation();
  const { step, progress, resetStage } = useFirmwareUpgradeStore();
  const accid = useRobotStore(({ robot }) => robot.accid);
  // The progress of an upgrade belongs to one robot only.
  useEffect(resetStage, [accid, resetStage]);
  useLatestPackage();
  useUpgradePolling();
  const isCovering = useInstallationCover();

  return (
    <Overlay isOpen={isCovering} level={levels.firmware} isFull>
      <CalibrationModal
        visible
        text={t(step === 3 ? "common.firmwareUpgrade.restarting" : "common.firmwareUpgrade.installing")}
        showCancelButton={false}
        showProgressBar
        progressBarProps={{ progress, bgColor: colors.control, showPercentage: false }}
      />
    </Overlay>
  );
}
