import { useEffect, useRef, useState } from "react";

import { toastApi } from "@/core/overlays/toastApi";
import { setIsCopyingPeople } from "@/robot-controls/stop/copyingPeople";
import { onLimp, robotApi } from "@/robot-link";
import { useReading } from "@/robot-link/useReading";
import { i18n } from "@/texts";

const features = {
  face: { field: "face_detect", request: robotApi.requestVisionFaceDetect },
  imitation: { field: "action_mimic", request: robotApi.requestVisionActionMimic },
  gesture: { field: "gesture", request: robotApi.requestVisionGesture },
} as const;

export type VisionFeature = keyof typeof features;
export const VISION_FEATURES = Object.keys(features) as VisionFeature[];
/** Contains only the features whose state the robot has reported. */
type Enabled = Partial<Record<VisionFeature, boolean>>;

async function readFeatures(): Promise<Enabled> {
  const { data } = await robotApi.requestVisionConfig();
  const states = VISION_FEATURES.map((feature) => [
    feature,
    data.agent_response?.data?.[features[feature].field]?.enabled,
  ]);
  return Object.fromEntries(states.filter(([, enabled]) => typeof enabled === "boolean"));
}

/** Resolves to whether the feature is on now, or to undefined if the robot does not report this. */
async function requestFeature(feature: VisionFeature, enabled: boolean) {
  const { field, request } = features[feature];
  try {
    const { data } = await request(enabled);
    return [data.agent_response?.data?.enabled, data.enabled].find((state) => typeof state === "boolean");
  } catch (error) {
    console.warn(`[config] set vision ${field} failed`, error);
    return undefined;
  }
}

/**
 * The features that use the robot's camera. Their states are read once, and then change only with the robot's answers.
 */
export function useVision() {
  const [enabled, setEnabled] = useState<Enabled>({});
  const [busy, setBusy] = useState<Partial<Record<VisionFeature, boolean>>>({});
  const [isLoading, setIsLoading] = useState(true);

  function applyStates(reported: Enabled) {
    setEnabled((others) => ({ ...others, ...reported }));
    if (reported.imitation !== undefined) setIsCopyingPeople(reported.imitation);
  }

  // When the robot goes limp, `copyingPeople.ts` tells the robot to stop copying people.
  useEffect(() => onLimp(() => setEnabled((others) => ({ ...others, imitation: false }))), []);

  const isRead = useRef(false);
  useReading(async (step) => {
    if (isRead.current) return;
    setIsLoading(true);
    try {
      applyStates(await step(readFeatures()));
      isRead.current = true;
    } catch (error) {
      console.warn("[config] fetch vision config failed", error);
      toastApi.error(i18n.t("config.vision.fetchConfigFailed"));
    }
    setIsLoading(false);
  });

  async function toggleVisionSetting(feature: VisionFeature, isWanted: boolean) {
    setBusy((others) => ({ ...others, [feature]: true }));
    // The robot may start to copy people before it answers, or without an answer.
    if (feature === "imitation" && isWanted) setIsCopyingPeople(true);
    const isOn = await requestFeature(feature, isWanted);
    if (isOn !== undefined) applyStates({ [feature]: isOn });
    if (isOn === isWanted) toastApi.success(i18n.t(`config.vision.${feature}.${isWanted ? "on" : "off"}`));
    else toastApi.error(i18n.t(`config.vision.${feature}.${isWanted ? "onFailed" : "offFailed"}`));
    setBusy((others) => ({ ...others, [feature]: false }));
  }

  return { isLoading, enabled, busy, toggleVisionSetting };
}
