import { type Href, router } from "expo-router";
import { useState } from "react";

import { useRemote } from "@/robot-controls/joystick/useRemote";
import { useInitialization } from "@/robot-controls/posture/useInitialization";

/** The remote, and the ways from the hub that ask first whether a resting robot shall stand up. */
export function useHome() {
  /** Where Cancel leads: only from the dialog that this way has opened. */
  const [target, setTarget] = useState<Href>();
  const posture = useInitialization({ onCancel: () => target && router.push(target) });

  const askForPosture = (onwards?: Href) => {
    setTarget(onwards);
    posture.openModal();
  };
  const remote = useRemote(() => askForPosture());
  return {
    postureDialog: posture.Modal,
    remote,
    openFleet: () => router.push("/(swarm)"),
    go: (onwards: Href) => {
      if (posture.shouldOpenModal()) askForPosture(onwards);
      else router.push(onwards);
    },
  };
}
