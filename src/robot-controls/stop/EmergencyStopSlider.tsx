import { useState } from "react";
import type { ViewStyle } from "react-native";

import { Icon } from "@/core/views/Icon";
import { Stop } from "@/core/views/icons/drawnIcons";
import { useRobotStore } from "@/robot-link";
import { useTranslation } from "@/texts";

import { type SlideSize, SlideToConfirm } from "./SlideToConfirm";
import { StoppedDialog } from "./StoppedDialog";
import { stopRobot } from "./stopRobot";

type EmergencyStopSliderProps = {
  size?: SlideSize;
  /** Its place on the screen. */
  style?: ViewStyle;
  /** The stop has been sent; the robot has not answered yet. */
  onStopping?: () => void;
  /** After each successful stop. */
  onEmergencyStop?: () => void;
  /** The user wants the stopped robot to stand up again. */
  onRequestStartRobot?: () => void;
};

const fullSize = { width: 280, height: 60, fontSize: 20 };

/** Stops the robot at once. Away while the robot reports that it is stopped. */
export function EmergencyStopSlider(props: EmergencyStopSliderProps) {
  const { size = fullSize, style, onStopping, onEmergencyStop, onRequestStartRobot } = props;
  const { t } = useTranslation();
  const isDamped = useRobotStore(({ robot }) => robot.robotStatus === "Damped");
  const [isStopped, setIsStopped] = useState(false);

  const stop = async () => {
    const stopping = stopRobot();
    onStopping?.();
    if (!(await stopping)) return;
    setIsStopped(true);
    onEmergencyStop?.();
  };
  return (
    <>
      {!isStopped && !isDamped && (
        <SlideToConfirm
          size={size}
          style={style}
          isStop
          label={t("common.components.emergencyStopSlider.slideToStop")}
          onConfirm={stop}
        >
          <Icon of={Stop} size={28} color="#FFFFFF" />
        </SlideToConfirm>
      )}
      <StoppedDialog isOpen={isStopped} onClose={() => setIsStopped(false)} onRestart={onRequestStartRobot} />
    </>
  );
}
