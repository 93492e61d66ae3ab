import { useEffect, useEffectEvent, useRef, useState } from "react";

import { useFlow } from "@/core/flow";
import { toastApi } from "@/core/overlays/toastApi";
import { heedImitation } from "@/robot-controls/stop/heedImitation";
import { useWebSocket } from "@/robot-link";
import { i18n } from "@/texts";

import { stateAfter } from "../parts/stateAfter";
import { type Enabled, type Feature, nameOf, readFeatures, requestFeature } from "./features";

/** What the robot does with its camera: read once, then changed by the robot's answers alone. */
export function useVision() {
  const { isConnected } = useWebSocket();
  const [enabled, setEnabled] = useState<Enabled>({});
  const [busy, setBusy] = useState<Partial<Record<Feature, boolean>>>({});
  const [isLoading, setIsLoading] = useState(true);

  function learn(news: Enabled) {
    setEnabled((known) => ({ ...known, ...news }));
    if (news.imitation !== undefined) heedImitation(news.imitation);
  }

  const isRead = useRef(false);
  const load = useFlow(async (step) => {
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
  const loadOnce = useEffectEvent(() => {
    if (!isRead.current) load.run();
  });
  useEffect(() => {
    if (isConnected) loadOnce();
  }, [isConnected]);

  async function toggleVisionSetting(feature: Feature, isWanted: boolean) {
    const failed = i18n.t(`config.vision.${feature}.${isWanted ? "onFailed" : "offFailed"}`);
    if (!isConnected) return toastApi.error(failed);
    setBusy((others) => ({ ...others, [feature]: true }));
    // It may begin before it answers.
    if (feature === "imitation" && isWanted) heedImitation(true);
    const readAgain = async () => (await readFeatures())[feature];
    const isOn = await stateAfter(nameOf(feature), requestFeature(feature, isWanted), readAgain);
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
