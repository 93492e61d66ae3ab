import { type Href, router } from "expo-router";
import { useState } from "react";

import { toastApi } from "@/core/overlays/toastApi";
import { useInitialization } from "@/robot-controls/posture/useInitialization";
import { useRobotStore } from "@/robot-link";
import { useTranslation } from "@/texts";

/** The remote, and the ways from the hub that ask first whether a resting robot shall stand up. */
export function useHome() {
  const { t } = useTranslation();
  const [isRemoteOpen, setIsRemoteOpen] = useState(false);
  /** Where Cancel leads: only from the dialog that this way has opened. */
  const [target, setTarget] = useState<Href>();
  const posture = useInitialization({ onCancel: () => target && router.push(target) });

  const askForPosture = (onwards?: Href) => {
    setTarget(onwards);
    posture.openModal();
  };
  return {
    postureDialog: posture.Modal,
    isRemoteOpen,
    closeRemote: () => setIsRemoteOpen(false),
    startRobot: () => askForPosture(),
    openRemote: () => {
      if (useRobotStore.getState().robot.robotStatus === "Walk") setIsRemoteOpen(true);
      else if (posture.shouldOpenModal()) askForPosture();
      else toastApi.info(t("home.switchToWalkModeFirst"));
    },
    go: (onwards: Href) => {
      if (posture.shouldOpenModal()) askForPosture(onwards);
      else router.push(onwards);
    },
  };
}
