import { useState } from "react";

import { useVoiceQuickEntryStore } from "@/core/useVoiceQuickEntryStore";
import { Screen } from "@/core/views/Screen";
import { VoiceFloatingEntry } from "@/robot-controls/talk/VoiceFloatingEntry";
import { useRobotStore } from "@/robot-link";
import { useTranslation } from "@/texts";

import { RobotCalibration } from "./calibration/RobotCalibration";
import { HandPanel } from "./hand/HandPanel";
import { JoystickPanel } from "./joystick/JoystickPanel";
import { KnowledgeBasePanel } from "./knowledge/KnowledgeBasePanel";
import { LightPanel } from "./light/LightPanel";
import { ConfigMenu } from "./menu/ConfigMenu";
import { initialMenu, type MenuKey, pressMenuRow, shownKeyOf } from "./menu/menuState";
import { PanelArea } from "./PanelArea";
import { VisionPanel } from "./vision/VisionPanel";
import { VoicePanel } from "./voice/VoicePanel";

const panels = {
  configuration: VoicePanel,
  knowledge: KnowledgeBasePanel,
  vision: VisionPanel,
  light: LightPanel,
  calibration: RobotCalibration,
  joystick: JoystickPanel,
  cleverHand: HandPanel,
};

/** The robot's settings: a menu, and the panel of its chosen row. */
export function ConfigScreen() {
  const { t } = useTranslation();
  const [menu, setMenu] = useState(initialMenu);
  const shown = shownKeyOf(menu);
  const Panel = panels[shown];
  const hasTalk = useVoiceQuickEntryStore(({ enabled }) => enabled);
  const accid = useRobotStore(({ robot }) => robot.accid);
  return (
    <Screen isInset title={t("common.rooms.config")}>
      <ConfigMenu menu={menu} onPress={(key: MenuKey) => setMenu((menu) => pressMenuRow(menu, key))} />
      {/* Another row or another robot gets a new panel, which starts at the top and loads its own data. */}
      <PanelArea key={`${shown} ${accid}`} isAboveTalk={menu.entry === "voice" && hasTalk}>
        <Panel />
      </PanelArea>
      <VoiceFloatingEntry visible={menu.entry === "voice"} />
    </Screen>
  );
}
