import Activity from "lucide-react-native/icons/activity";
import BatteryMedium from "lucide-react-native/icons/battery-medium";
import RefreshCw from "lucide-react-native/icons/refresh-cw";
import SignalHigh from "lucide-react-native/icons/signal-high";

import { colors } from "@/core/design/colors";
import { SimpleAlert } from "@/core/overlays/SimpleAlert";
import { LiveValue, StatusLine, StatusLink, StatusRow, StatusRows } from "@/robot-link/status/StatusRow";
import { useTranslation } from "@/texts";

import { percentRangeOf } from "./levels";
import { useGamepad } from "./useGamepad";

type GamepadStatusDialogProps = { isOpen: boolean; onClose: () => void; onPair: () => void };

export function GamepadStatusDialog({ isOpen, onClose, onPair }: GamepadStatusDialogProps) {
  const { t } = useTranslation();
  const { isConnected, signal, battery } = useGamepad();
  const valueOf = (level: string) => (isConnected ? percentRangeOf(level) : "-");
  return (
    <SimpleAlert
      width={480}
      isOpen={isOpen}
      height={388}
      title={t("common.components.joystickStatusBar.statusTitle")}
      onClose={onClose}
    >
      <StatusRows>
        <StatusRow icon={Activity} label={t("common.components.joystickStatusBar.statusLabel")}>
          <StatusLine>
            <LiveValue isLive={isConnected} color={colors.go}>
              {t(`common.components.joystickStatusBar.${isConnected ? "connected" : "disconnected"}`)}
            </LiveValue>
            <StatusLink
              icon={isConnected ? RefreshCw : undefined}
              label={t(isConnected ? "common.switch" : "common.components.joystickStatusBar.goConnect")}
              onPress={onPair}
            />
          </StatusLine>
        </StatusRow>
        <StatusRow
          icon={SignalHigh}
          label={t("common.components.joystickStatusBar.signalLabel")}
          value={valueOf(signal)}
        />
        <StatusRow
          icon={BatteryMedium}
          label={t("common.components.joystickStatusBar.batteryLabel")}
          value={valueOf(battery)}
        />
      </StatusRows>
    </SimpleAlert>
  );
}
