import Activity from "lucide-react-native/icons/activity";
import BatteryMedium from "lucide-react-native/icons/battery-medium";
import RefreshCw from "lucide-react-native/icons/refresh-cw";
import SignalHigh from "lucide-react-native/icons/signal-high";
import { View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { ConfirmDialog } from "@/core/overlays/ConfirmDialog";
import { LiveValue, StatusLine, StatusLink, StatusRow, StatusValue } from "@/robot-link/status/StatusRow";
import { useTranslation } from "@/texts";

import { rangeOf } from "./levels";
import { useGamepad } from "./useGamepad";

type GamepadStatusDialogProps = { isOpen: boolean; onClose: () => void; onPair: () => void };

export function GamepadStatusDialog({ isOpen, onClose, onPair }: GamepadStatusDialogProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const { isConnected, signal, battery } = useGamepad();
  const valueOf = (level: string) => (isConnected ? rangeOf(level) : "-");
  return (
    <ConfirmDialog
      isOpen={isOpen}
      width={480}
      height={388}
      title={t("common.components.joystickStatusBar.statusTitle")}
      showCancel={false}
      confirmText={t("common.close")}
      confirmTextColor={colors.muted}
      onConfirm={onClose}
      onClose={onClose}
    >
      <View style={styles.rows}>
        <StatusRow icon={Activity} label={t("common.components.joystickStatusBar.statusLabel")}>
          <StatusLine>
            <LiveValue isLive={isConnected} color={colors.go}>
              {t(`common.components.joystickStatusBar.${isConnected ? "connected" : "disconnected"}`)}
            </LiveValue>
            <StatusLink
              icon={isConnected ? RefreshCw : undefined}
              label={t(`common.components.joystickStatusBar.${isConnected ? "switch" : "goConnect"}`)}
              onPress={onPair}
            />
          </StatusLine>
        </StatusRow>
        <StatusRow icon={SignalHigh} label={t("common.components.joystickStatusBar.signalLabel")}>
          <StatusLine>
            <StatusValue>{valueOf(signal)}</StatusValue>
          </StatusLine>
        </StatusRow>
        <StatusRow icon={BatteryMedium} label={t("common.components.joystickStatusBar.batteryLabel")}>
          <StatusLine>
            <StatusValue>{valueOf(battery)}</StatusValue>
          </StatusLine>
        </StatusRow>
      </View>
    </ConfirmDialog>
  );
}

const useStyles = designStyles({ rows: { gap: 16 } });
