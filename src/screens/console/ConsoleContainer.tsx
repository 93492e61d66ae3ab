import type { ReactNode } from "react";
import { View } from "react-native";

import { designStyles } from "@/core/design/designStyles";
import { goBack } from "@/core/goBack";
import { useConfirm } from "@/core/overlays/useConfirm";
import { useProductLine } from "@/core/robotTypes";
import { Screen } from "@/core/views/Screen";
import { endPreparingJob } from "@/robot-controls/activity/takeRobot";
import { useRemote } from "@/robot-controls/joystick/useRemote";
import { RobotBar } from "@/robot-controls/RobotBar";
import { robotBackdrops } from "@/robot-controls/robotBackdrops";
import { VoiceFloatingEntry } from "@/robot-controls/talk/VoiceFloatingEntry";
import { useRobotAbilities } from "@/robot-link";
import { type TextKey, useTranslation } from "@/texts";

import { type ConsoleTab, ConsoleTabs } from "./ConsoleTabs";
import { confirmations } from "./confirmations";

type ConsoleContainerProps = {
  children?: ReactNode;
  activeTab: ConsoleTab;
  onTabChange: (tab: ConsoleTab) => void;
  /** True while a smart task is running: the user cannot leave or cover the screen, but can always stop the robot. */
  isTaskRunning?: boolean;
  /** Called before the user leaves the content, or something covers it. */
  onPausePreview?: () => void;
};

/** The place of the talk button while it is open. It covers the right end of the tab bar, where there is no tab. */
const besideTabs = { right: 16, bottom: 4 };

/** The frame around both tabs: the robot's state, the remote, the stop slider and the tab bar. */
export function ConsoleContainer({
  children,
  activeTab,
  onTabChange,
  isTaskRunning = false,
  onPausePreview,
}: ConsoleContainerProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const abilities = useRobotAbilities();
  const backdrop = robotBackdrops[useProductLine()];
  const { confirm, confirmDialog } = useConfirm();
  const remote = useRemote();

  /**
   * Pauses the preview and calls `act`, or explains why this is not possible. A run that the robot has not started yet
   * is cancelled.
   */
  const guarded = (refused: TextKey, act: () => void) => () => {
    if (isTaskRunning) return void confirm(confirmations.running(refused));
    endPreparingJob();
    onPausePreview?.();
    act();
  };

  return (
    <Screen
      title={t("console.container.title")}
      onBack={guarded("console.container.blockedBackTitle", goBack)}
      backdrop={remote.isOpen ? backdrop : undefined}
      showsBackdropOnly={remote.isOpen}
    >
      <View style={styles.content}>{children}</View>
      <ConsoleTabs
        tabs={abilities.hasSmartTasks ? ["dance", "task"] : ["dance"]}
        active={activeTab}
        onPick={(tab) => guarded("console.container.blockedSwitchTitle", () => onTabChange(tab))()}
      />
      <RobotBar
        abilities={abilities}
        remote={remote}
        isTaskRunning={isTaskRunning}
        guard={(act) => guarded("console.container.blockedOperationTitle", act)}
      />
      <VoiceFloatingEntry visible={abilities.hasVoice} bottom={112} opened={besideTabs} />
      {remote.view}
      {confirmDialog}
    </Screen>
  );
}

const useStyles = designStyles({
  content: { position: "absolute", top: 96, left: 0, right: 0, bottom: 100 },
});
