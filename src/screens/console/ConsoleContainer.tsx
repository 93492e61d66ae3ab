import { router } from "expo-router";
import { type ReactNode, useState } from "react";
import { View } from "react-native";

import { designStyles } from "@/core/design/designStyles";
import { goBack } from "@/core/goBack";
import { ConfirmDialog } from "@/core/overlays/ConfirmDialog";
import { useProductLine } from "@/core/robotTypes";
import { Screen } from "@/core/views/Screen";
import { useRemote } from "@/robot-controls/joystick/useRemote";
import { VirtualJoystick } from "@/robot-controls/joystick/VirtualJoystick";
import { useInitialization } from "@/robot-controls/posture/useInitialization";
import { RobotBar } from "@/robot-controls/RobotBar";
import { robotBackdrops } from "@/robot-controls/robotBackdrops";
import { VoiceFloatingEntry } from "@/robot-controls/talk/VoiceFloatingEntry";
import { useRobotAbilities } from "@/robot-link";
import { type TextKey, useTranslation } from "@/texts";

import { type ConsoleTab, ConsoleTabs } from "./ConsoleTabs";

type ConsoleContainerProps = {
  children?: ReactNode;
  activeTab: ConsoleTab;
  onTabChange: (tab: ConsoleTab) => void;
  /** The frame refuses to be left or covered, but never to stop the robot. */
  isTaskRunning?: boolean;
  /** Called before the content is left or covered. */
  onPausePreview?: () => void;
};

/** Over the free end of the tab bar, where nothing is pressed. */
const besideTabs = { right: 16, bottom: 4 };

/** The frame round both tabs: the robot's state, the remote, the stop and the tab bar. */
export function ConsoleContainer({
  children,
  activeTab,
  onTabChange,
  isTaskRunning = false,
  onPausePreview,
}: ConsoleContainerProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const { hasSmartTasks, hasGamepad, hasConfiguration, hasVoice } = useRobotAbilities();
  const backdrop = robotBackdrops[useProductLine()];
  const [refusal, setRefusal] = useState<TextKey>();
  const posture = useInitialization();
  const remote = useRemote(posture.openModal);

  /** Does `act` with the preview paused, or says why not. */
  const guarded = (refused: TextKey, act: () => void) => () => {
    if (isTaskRunning) return setRefusal(refused);
    onPausePreview?.();
    act();
  };
  const configure = () => router.push("/(config)");

  return (
    <Screen
      title={t("console.container.title")}
      onBack={guarded("console.container.blockedBackTitle", goBack)}
      backdrop={remote.isOpen ? backdrop : undefined}
      showsBackdropOnly={remote.isOpen}
    >
      <View style={styles.content}>{children}</View>
      <ConsoleTabs
        tabs={hasSmartTasks ? ["dance", "task"] : ["dance"]}
        active={activeTab}
        onPick={(tab) => guarded("console.container.blockedSwitchTitle", () => onTabChange(tab))()}
      />
      <RobotBar
        hasGamepad={hasGamepad}
        isTaskRunning={isTaskRunning}
        isRemoteOpen={remote.isOpen}
        onRemote={guarded("console.container.blockedOperationTitle", remote.open)}
        onConfigure={hasConfiguration ? guarded("console.container.blockedOperationTitle", configure) : undefined}
        onStore={onPausePreview}
        onStoreRefused={() => setRefusal("console.container.blockedOperationTitle")}
      />
      <VoiceFloatingEntry visible={hasVoice} bottom={112} opened={besideTabs} />
      {posture.Modal}
      <VirtualJoystick visible={remote.isOpen} onClose={remote.close} />
      <ConfirmDialog
        isOpen={!!refusal}
        title={refusal && t(refusal)}
        content={t("common.robotRunning")}
        width={410}
        height={250}
        showCancel={false}
        confirmText={t("console.gotIt")}
        onConfirm={() => setRefusal(undefined)}
      />
    </Screen>
  );
}

const useStyles = designStyles({
  content: { position: "absolute", top: 96, left: 0, right: 0, bottom: 100 },
});
