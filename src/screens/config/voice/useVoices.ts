import { useEffect, useState } from "react";

import { useFlow } from "@/core/flow";
import { trimmedText } from "@/core/fromOutside";
import { toastApi } from "@/core/overlays/toastApi";
import { useWhile } from "@/core/useWhile";
import { createMedia } from "@/platform/media";
import { onAppLeft } from "@/platform/onAppLeft";
import { i18n } from "@/texts";

import { getRobotIdentity, type RobotIdentity, updateRobotIdentity } from "./identityApi";
import { useVoicePlayer } from "./useVoicePlayer";

const TOAST_MS = 2_000;

/** The voice that a robot speaks with, and the clips of all voices. */
export function useVoices(accid: string) {
  const [media] = useState(createMedia);
  const { playing, play, stop } = useVoicePlayer(media);
  useEffect(() => onAppLeft(stop), [stop]);
  // React undoes effects in their order, so the player is released only after it has stopped.
  useEffect(() => media.release, [media]);

  const [identity, setIdentity] = useState<RobotIdentity>();
  const reading = useFlow(async (step) => {
    try {
      setIdentity(await step(getRobotIdentity(accid)));
    } catch (error) {
      console.warn("[config] fetch robot voice identity failed", error);
    }
  });
  useWhile(!!accid, reading);

  const [chosen, setChosen] = useState("");
  const changing = useFlow(async (step, voice: string) => {
    setChosen(voice);
    stop();
    const failed = () => toastApi.error(i18n.t("config.voice.voiceTone.switchFailed"), { duration: TOAST_MS });
    if (!accid) return failed();
    try {
      const known = identity ?? (await step(getRobotIdentity(accid)));
      const changed = { ...known, robot_acc: accid, voice };
      await step(updateRobotIdentity(accid, changed));
      setIdentity(changed);
      toastApi.success(i18n.t("config.voice.voiceTone.switchSuccess"), { duration: TOAST_MS });
    } catch (error) {
      console.warn("[config] voice not changed", error);
      failed();
    }
  });

  return {
    /** The name of the robot's voice. Empty until the name is known. */
    current: trimmedText(identity?.voice),
    playing,
    play,
    stop,
    /** The voice that is being saved for the robot. */
    changingTo: changing.isRunning ? chosen : undefined,
    change: (voice: string) => changing.isRunning || changing.run(voice),
  };
}
