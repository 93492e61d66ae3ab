import { useState } from "react";

import { toastApi } from "@/core/overlays/toastApi";
import { type Gait, robotApi, succeedOrToast, useRobotStore } from "@/robot-link";
import { useTranslation } from "@/texts";

const texts = {
  walk: {
    done: "common.components.virtualJoystick.normalGaitSetSuccess",
    refused: "common.components.virtualJoystick.normalGaitSetFailed",
    failed: "common.components.virtualJoystick.normalGaitRequestFailed",
  },
  catwalk: {
    done: "common.components.virtualJoystick.catGaitSetSuccess",
    refused: "common.components.virtualJoystick.catGaitSetFailed",
    failed: "common.components.virtualJoystick.catGaitRequestFailed",
  },
} as const;

/** The gait that the robot reports, and the one that was requested. */
export function useGait() {
  const { t } = useTranslation();
  const gait = useRobotStore(({ robot }) => normalizeWalkGait(robot.walkGait));
  const [pending, setPending] = useState<Gait>();

  async function request(wanted: Gait) {
    setPending(wanted);
    if (await succeedOrToast(robotApi.requestSetGait(wanted), texts[wanted])) toastApi.success(t(texts[wanted].done));
    setPending(undefined);
  }
  return { gait, pending, request };
}

export type GaitControl = ReturnType<typeof useGait>;

/** Robots spell their gaits in several ways. */
export function normalizeWalkGait(reported: string) {
  const gait = reported.replace(/[\s_-]/g, "").toLowerCase();
  return gait === "walk" || gait === "catwalk" ? gait : undefined;
}
