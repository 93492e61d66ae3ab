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

/** What the robot can do with its camera. */
export type Feature = keyof typeof features;
export const FEATURES = Object.keys(features) as Feature[];
/** Those that the robot has told of. */
type Enabled = Partial<Record<Feature, boolean>>;

async function readFeatures(): Promise<Enabled> {
  const { data } = await robotApi.requestVisionConfig();
  const states = FEATURES.map((feature) => [feature, data.agent_response?.data?.[features[feature].field]?.enabled]);
  return Object.fromEntries(states.filter(([, enabled]) => typeof enabled === "boolean"));
}

/** Gives back what the robot says that it does now. An answer that names no state is none. */
async function requestFeature(feature: Feature, enabled: boolean) {
  const { data } = await features[feature].request(enabled);
  const state = [data.agent_response?.data?.enabled, data.enabled].find((state) => typeof state === "boolean");
  if (state === undefined) throw new Error("The answer names no state");
  return state;
}

/** What the robot does with its camera: read once, then changed by the robot's answers alone. */
export function useVision() {
  const [enabled, setEnabled] = useState<Enabled>({});
  const [busy, setBusy] = useState<Partial<Record<Feature, boolean>>>({});
  const [isLoading, setIsLoading] = useState(true);

  function learn(news: Enabled) {
    setEnabled((known) => ({ ...known, ...news }));
    if (news.imitation !== undefined) setImitationState(news.imitation);
  }

  const isRead = useRef(false);
  useReading(async (step) => {
    if (isRead.current) return;
    setIsLoading(true);
    try {
      const read = await step(readFeatures());
      isRead.current = true;
      learn(read);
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
    // It may begin before it answers.
    if (feature === "imitation" && isWanted) setImitationState(true);
    const readAgain = async () => (await readFeatures())[feature];
    const isOn = await stateAfter(
      `set vision ${features[feature].field}`,
      requestFeature(feature, isWanted),
      readAgain,
    );
    if (isOn === undefined) {
      // It may have done it, or not. The next link may tell.
      isRead.current = false;
      toastApi.error(i18n.t("config.vision.fetchConfigFailed"));
    } else {
      learn({ [feature]: isOn });
      if (isOn === isWanted) toastApi.success(i18n.t(`config.vision.${feature}.${isWanted ? "on" : "off"}`));
      else toastApi.error(failed);
    }
    setBusy((others) => ({ ...others, [feature]: false }));
  }

  return { isLoading, enabled, busy, toggleVisionSetting };
}
