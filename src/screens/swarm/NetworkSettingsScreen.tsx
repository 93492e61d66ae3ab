import { router, useLocalSearchParams } from "expo-router";
import { useState } from "react";

import { linkTo } from "@/core/linkTo";
import { Screen } from "@/core/views/Screen";
import { useTranslation } from "@/texts";

import { useTask, withTasks } from "./tasks/useSwarmTaskStore";
import { StepIndicator } from "./wifi/StepIndicator";
import { WifiCompletionStep } from "./wifi/WifiCompletionStep";
import { WifiConfigurationStep } from "./wifi/WifiConfigurationStep";
import { type ChosenWifi, WifiSelectionStep } from "./wifi/WifiSelectionStep";

const steps = ["stepSelectWifi", "stepConfigure", "stepComplete"] as const;

/** Connects all robots of a task to one Wi-Fi network. No other screen has a link to this one. */
export const NetworkSettingsScreen = withTasks(function NetworkSettings() {
  const { t } = useTranslation();
  const { taskId = "" } = useLocalSearchParams<{ taskId?: string }>();
  const devices = useTask(taskId)?.devices ?? [];
  const [wifi, setWifi] = useState<ChosenWifi>();
  /** The robots that have not joined the network. Undefined until every robot has had its turn. */
  const [failedDevices, setFailedDevices] = useState<string[]>();
  const currentStep = failedDevices ? 2 : wifi ? 1 : 0;
  const openTask = () => router.replace(linkTo("/(swarm)/executeDevice", { taskId }));
  return (
    <Screen isInset title={t("swarm.networkSettings.title")}>
      <StepIndicator steps={steps.map((step) => t(`swarm.networkSettings.${step}`))} currentStep={currentStep} />
      {failedDevices ? (
        <WifiCompletionStep
          failedDevices={failedDevices}
          haveAllFailed={failedDevices.length === devices.length}
          onBack={() => setFailedDevices(undefined)}
          onDone={openTask}
        />
      ) : wifi ? (
        <WifiConfigurationStep
          wifi={wifi}
          devices={devices}
          onBack={() => setWifi(undefined)}
          onComplete={setFailedDevices}
        />
      ) : (
        <WifiSelectionStep onSelect={setWifi} />
      )}
    </Screen>
  );
});
