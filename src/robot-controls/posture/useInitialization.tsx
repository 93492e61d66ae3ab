import { useState } from "react";

import { robotNow } from "@/robot-link";

import { canTurnOnStatus } from "./canTurnOnStatus";
import { type PostureDialogProps, SelectInitialStateModal } from "./SelectInitialStateModal";

/**
 * The posture dialog for a screen, which renders `{Modal}`. Use it before an action that needs a standing robot:
 * `if (shouldOpenModal()) openModal(); else act();`
 */
export function useInitialization(type: PostureDialogProps["type"] = "turnOn") {
  const [opened, setOpened] = useState<Pick<PostureDialogProps, "onCancel">>();
  return {
    Modal: <SelectInitialStateModal type={type} isOpen={!!opened} onClose={() => setOpened(undefined)} {...opened} />,
    openModal: (onCancel?: () => void) => setOpened({ onCancel }),
    shouldOpenModal: () => canTurnOnStatus.includes(robotNow().robotStatus),
  };
}
