import { router, useIsFocused, useLocalSearchParams } from "expo-router";
import { useEffect, useEffectEvent, useState } from "react";
import { AppState } from "react-native";

import { getIsSim } from "@/core/buildSwitches";
import { pause, type Step, useFlow } from "@/core/flow";
import { goBack } from "@/core/goBack";
import { toastApi } from "@/core/overlays/toastApi";
import { useRobotTypeStore } from "@/core/robotTypes";
import { phoneWifi } from "@/platform/phoneWifi";
import { useWebSocket } from "@/robot-link";
import { link } from "@/robot-link/link";
import { isWifiFree } from "@/robot-link/linkEnd";
import { i18n } from "@/texts";

import { awaitLink, isLinkUp } from "./awaitLink";
import { awaitWifi } from "./awaitWifi";
import { goOnTo } from "./goOnTo";
import { greetRobot } from "./greetRobot";

/** The user's return to the app starts the search, which takes the place of whatever waits for it. */
const untilReturn = new Promise<never>(() => {});

/** From the robot's hotspot to the next screen. Only the latest attempt counts, and none once the screen is left. */
export function useJoining() {
  const { connect, disconnect } = useWebSocket();
  /** A screen with unfinished work has led here. */
  const { returns } = useLocalSearchParams<{ returns?: string }>();
  // The link stores the type of whichever robot answers.
  const [chosenType] = useState(() => useRobotTypeStore.getState().selectedRobotType);
  const [isBusy, setIsBusy] = useState(false);
  const { run, stop } = useFlow(async (step, part: (step: Step) => Promise<void>) => {
    setIsBusy(true);
    step.atEnd(() => setIsBusy(false));
    await step(part(step));
  });

  async function openWifiSettings(step: Step) {
    if (!isWifiFree() || !disconnect()) return;
    if (getIsSim()) return step(join(step));
    try {
      await step(phoneWifi.openWifiSettings());
    } catch (error) {
      console.warn("[joining] no Wi-Fi settings", error);
      return toastApi.error(i18n.t("device.connection.openWifiSettingsFailed"));
    }
    await step(untilReturn);
  }

  async function search(step: Step) {
    if (!(await step(awaitWifi(step)))) return toastApi.error(i18n.t("device.connection.noNetwork"));
    // Forgets the robot that was joined before: the link takes no other one in its place.
    if (!disconnect()) return;
    // An attempt that was left must not go on in the background.
    step.atEnd(() => isLinkUp() || disconnect());
    await step(phoneWifi.hold("robot"));
    connect();
    await step(join(step));
  }

  async function join(step: Step) {
    // The simulator needs no hotspot, and the hand-over can be tried without a robot.
    const outcome = getIsSim() ? await step(pause(2_000)) : await step(awaitLink(step));
    if (outcome === "notRobotHotspot" || outcome === "connectTimeout")
      return toastApi.error(i18n.t(`device.connection.${outcome}`));
    setIsBusy(false);
    const next = await step(greetRobot(step, chosenType));
    if (next) return returns ? goBack() : goOnTo(next);
    // Whatever it is doing, nobody here has asked for it.
    link.disconnect();
    toastApi.error(i18n.t("device.connection.robotTypeMismatch"));
    // From there, nothing leads back to the work.
    if (returns) goBack();
    else router.dismissTo("/(device)");
  }

  const isFocused = useIsFocused();
  const handleReturn = useEffectEvent(() => run(search));
  useEffect(() => {
    if (!isFocused) return;
    const subscription = AppState.addEventListener("change", (state) => state === "active" && handleReturn());
    return () => {
      subscription.remove();
      stop();
    };
  }, [isFocused, stop]);

  return { chosenType, isBusy, connect: () => run(openWifiSettings) };
}
