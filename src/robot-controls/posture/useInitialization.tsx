import { useState } from "react";

import { robotNow } from "@/robot-link";

import { canTurnOnStatus } from "./canTurnOnStatus";
import { type PostureDialogProps, SelectInitialStateModal } from "./SelectInitialStateModal";

/**
 * Gives a screen its posture dialog, to be drawn as `{Modal}`. Before an action that needs a standing robot:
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
