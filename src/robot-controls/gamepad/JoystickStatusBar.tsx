import Gamepad from "lucide-react-native/icons/gamepad-2";
import { useState } from "react";

import { colors } from "@/core/design/colors";
import { Pill } from "@/core/views/controls/Pill";
import { Icon } from "@/core/views/Icon";
import { BatteryMark } from "@/core/views/marks/BatteryMark";
import { LiveDot } from "@/core/views/marks/LiveDot";
import { SignalMark } from "@/core/views/marks/SignalMark";
import { useTranslation } from "@/texts";

import { GamepadStatusDialog } from "./GamepadStatusDialog";
import { signalBarsOf, batteryPercentOf } from "./levels";
import { PairingDialog } from "./PairingDialog";
import { useGamepad } from "./useGamepad";

/** The state of the robot's hardware gamepad. A press shows details, and offers to pair another gamepad. */
export function JoystickStatusBar() {
  const { t } = useTranslation();
  const { isConnected, signal, battery } = useGamepad();
  const [opened, setOpened] = useState<"status" | "pairing">();
  return (
    <>
      <Pill
        aria-label={t("common.components.joystickStatusBar.statusTitle")}
        hitSlop={12}
        onPress={() => setOpened("status")}
      >
        <LiveDot isLive={isConnected}>
          <Icon of={Gamepad} size={28} color={isConnected ? colors.text : colors.muted} />
        </LiveDot>
        <SignalMark bars={signalBarsOf(signal)} />
        {isConnected && <BatteryMark percent={batteryPercentOf(battery)} />}
      </Pill>
      <GamepadStatusDialog
        isOpen={opened === "status"}
        onClose={() => setOpened(undefined)}
        onPair={() => setOpened("pairing")}
      />
      <PairingDialog isOpen={opened === "pairing"} onClose={() => setOpened(undefined)} />
    </>
  );
}
