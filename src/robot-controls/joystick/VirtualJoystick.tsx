import { useIsFocused } from "expo-router";

import { Overlay } from "@/core/overlays/Overlay";

import { Remote } from "./Remote";
import { useGait } from "./useGait";
import { useSpeedSettings } from "./useSpeedSettings";

type VirtualJoystickProps = { visible: boolean; onClose: () => void };

/**
 * Drives the robot with two thumbs, laid over the whole screen. Its owner keeps it in place and switches `visible`, so
 * that it remembers its speeds.
 */
export function VirtualJoystick({ visible, onClose }: VirtualJoystickProps) {
  const isShown = useIsFocused() && visible;
  const speed = useSpeedSettings(isShown);
  const gait = useGait();
  return (
    <Overlay isOpen={isShown} onClose={onClose} closesBeside={false} isFull>
      <Remote speed={speed} gait={gait} onClose={onClose} />
    </Overlay>
  );
}
