import { useState } from "react";

import { useRobotStore } from "@/robot-link";

import { canTurnOnStatus } from "./canTurnOnStatus";
import { type PostureDialogProps, SelectInitialStateModal } from "./SelectInitialStateModal";

/**
 * Gives a screen its posture dialog, to be drawn as `{Modal}`. Before an action that needs a standing robot:
 * `if (shouldOpenModal()) openModal(); else act();`
 */
export function useInitialization(options: Omit<PostureDialogProps, "isOpen" | "onClose"> = {}) {
  const [isOpen, setIsOpen] = useState(false);
  const onClose = () => setIsOpen(false);
  return {
    Modal: <SelectInitialStateModal {...options} isOpen={isOpen} onClose={onClose} />,
    isOpen,
    openModal: () => setIsOpen(true),
    onClose,
    shouldOpenModal: () => canTurnOnStatus.includes(useRobotStore.getState().robot.robotStatus),
  };
}
