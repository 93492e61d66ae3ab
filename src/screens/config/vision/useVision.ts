import { useRef, useState } from "react";

import { toastApi } from "@/core/overlays/toastApi";
import { setImitationState } from "@/robot-controls/stop/setImitationState";
import { robotApi, robotNow } from "@/robot-link";
import { useReading } from "@/robot-link/useReading";
import { i18n } from "@/texts";

import { stateAfter } from "../parts/stateAfter";

const features = {
  face: { field: "face_detect", request: robotApi.requestVisionFaceDetect },
  imitation: { field: "action_mimic", request: robotApi.requestVisionActionMimic },
  gesture: { field: "gesture", request: robotApi.requestVisionGesture },
} as const;

/** A feature that uses the robot's camera. */
export type Feature = keyof typeof features;
export const FEATURES = Object.keys(features) as Feature[];
/** Contains only the features whose state the robot has reported. */
type Enabled = Partial<Record<Feature, boolean>>;

async function readFeatures(): Promise<Enabled> {
  const { data } = await robotApi.requestVisionConfig();
  const states = FEATURES.map((feature) => [feature, data.agent_response?.data?.[features[feature].field]?.enabled]);
  return Object.fromEntries(states.filter(([, enabled]) => typeof enabled === "boolean"));
}

/** Resolves with the state that the robot reports. An answer without a state counts as no answer. */
async function requestFeature(feature: Feature, enabled: boolean) {
  const { data } = await features[feature].request(enabled);
  const state = [data.agent_response?.data?.enabled, data.enabled].find((state) => typeof state === "boolean");
  if (state === undefined) throw new Error("The answer names no state");
  return state;
}

/**
 * The features that use the robot's camera. Their states are read once, and then change only with the robot's answers.
 */
export function useVision() {
  const [enabled, setEnabled] = useState<Enabled>({});
  const [busy, setBusy] = useState<Partial<Record<Feature, boolean>>>({});
  const [isLoading, setIsLoading] = useState(true);

  function applyStates(reported: Enabled) {
    setEnabled((known) => ({ ...known, ...reported }));
    if (reported.imitation !== undefined) setImitationState(reported.imitation);
  }

  const isRead = useRef(false);
  useReading(async (step) => {
    if (isRead.current) return;
    setIsLoading(true);
    try {
      const read = await step(readFeatures());
      isRead.current = true;
      applyStates(read);
    } catch (error) {
      console.warn("[config] fetch vision config failed", error);
      toastApi.error(i18n.t("config.vision.fetchConfigFailed"));
    }
    setIsLoading(false);
  });

  async function toggleVisionSetting(feature: Feature, isWanted: boolean) {
    const failed = i18n.t(`config.vision.${feature}.${isWanted ? "onFailed" : "offFailed"}`);
    if (!robotNow().isConnected) return toastApi.error(failed);
    setBusy((others) => ({ ...others, [feature]: true }));
    // The robot may start to copy people before it answers.
    if (feature === "imitation" && isWanted) setImitationState(true);
    const readAgain = async () => (await readFeatures())[feature];
    const isOn = await stateAfter(
      `set vision ${features[feature].field}`,
      requestFeature(feature, isWanted),
      readAgain,
    );
    // The robot may have changed the feature or not, so the states are read again over the next link.
    if (isOn === undefined) isRead.current = false;
    else applyStates({ [feature]: isOn });
    if (isOn === isWanted) toastApi.success(i18n.t(`config.vision.${feature}.${isWanted ? "on" : "off"}`));
    else toastApi.error(failed);
    setBusy((others) => ({ ...others, [feature]: false }));
  }

  return { isLoading, enabled, busy, toggleVisionSetting };
}
