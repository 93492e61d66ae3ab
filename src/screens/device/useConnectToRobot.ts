import { router, useIsFocused, useLocalSearchParams } from "expo-router";
import { useEffect, useEffectEvent, useState } from "react";
import { AppState } from "react-native";

import { getIsSim } from "@/core/buildSwitches";
import { pause, type Step, useFlow } from "@/core/flow";
import { goBack } from "@/core/goBack";
import { toastApi } from "@/core/overlays/toastApi";
import { useRobotTypeStore } from "@/core/robotTypes";
import { phoneWifi } from "@/platform/phoneWifi";
import { robotNow, useWebSocket } from "@/robot-link";
import { link } from "@/robot-link/link";
import { canChangeTabletWifi } from "@/robot-link/linkEnd";
import { i18n } from "@/texts";

import { waitForLink } from "./waitForLink";
import { waitForWifi } from "./waitForWifi";
import { bindRobot } from "./bindRobot";
import { openNextScreen } from "./openNextScreen";

/** "choosing": the user is in the Wi-Fi settings. */
type Stage = "idle" | "choosing" | "connecting";

/**
 * Connects to the robot through its hotspot, and opens the next screen. Only the latest attempt counts. Leaving the
 * screen ends the attempt.
 */
export function useConnectToRobot() {
  const { connect, disconnect } = useWebSocket();
  /** Set if the user comes from a screen with unfinished work. Afterwards, the app returns to that screen. */
  const { returns } = useLocalSearchParams<{ returns?: string }>();
  // Kept here because the link overwrites the stored type with that of the robot that answers.
  const [chosenType] = useState(() => useRobotTypeStore.getState().selectedRobotType);
  const [stage, setStage] = useState<Stage>("idle");
  const { run, stop } = useFlow(async (step, attempt: (step: Step) => Promise<void>) => {
    setStage("connecting");
    step.atEnd(() => setStage((stage) => (stage === "connecting" ? "idle" : stage)));
    await step(attempt(step));
  });

  async function openWifiSettings(step: Step) {
    if (!canChangeTabletWifi() || !disconnect()) return;
    if (getIsSim()) return step(join(step));
    try {
      await step(phoneWifi.openWifiSettings());
    } catch (error) {
      console.warn("[joining] the Wi-Fi settings did not open", error);
      return toastApi.error(i18n.t("device.connection.openWifiSettingsFailed"));
    }
    setStage("choosing");
  }

  async function search(step: Step) {
    if (!(await step(waitForWifi(step)))) return toastApi.error(i18n.t("device.connection.noNetwork"));
    // Forgets the previous robot: otherwise the link would refuse any other one.
    if (!disconnect()) return;
    // If this attempt is ended early, the app must not keep trying to connect in the background.
    step.atEnd(() => robotNow().isConnected || disconnect());
    await step(phoneWifi.keepOnWifi("robot"));
    connect();
    await step(join(step));
  }

  async function join(step: Step) {
    // The simulator needs no hotspot. The next screen opens even without a link, so that developers can try that
    // screen.
    const outcome = getIsSim() ? await step(pause(2_000)) : await step(waitForLink(step));
    if (outcome === "notRobotHotspot" || outcome === "connectTimeout")
      return toastApi.error(i18n.t(`device.connection.${outcome}`));
    // While the robot is being bound, the user can already press the button again.
    setStage("idle");
    const next = await step(bindRobot(step, chosenType));
    if (next) return returns ? goBack() : openNextScreen(next);
    // Unlike `disconnect`, this also works while the robot is moving.
    link.disconnect();
    toastApi.error(i18n.t("device.connection.robotTypeMismatch"));
    // From the device screen, the user could not get back to the unfinished work.
    if (returns) goBack();
    else router.dismissTo("/(device)");
  }

  const isFocused = useIsFocused();
  // The app searches even if the stage is "idle": the user may have joined the robot's hotspot without the button.
  const handleReturn = useEffectEvent(() => run(search));
  useEffect(() => {
    if (!isFocused) return;
    const subscription = AppState.addEventListener("change", (state) => state === "active" && handleReturn());
    return () => {
      subscription.remove();
      stop();
      setStage("idle");
    };
  }, [isFocused, stop]);

  return { chosenType, isBusy: stage !== "idle", connect: () => run(openWifiSettings) };
}
