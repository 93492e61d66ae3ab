import Zap from "lucide-react-native/icons/zap";
import { type StyleProp, type ViewStyle } from "react-native";

import { colors } from "@/core/design/colors";
import { Pill } from "@/core/views/controls/Pill";
import { Icon } from "@/core/views/Icon";
import { RobotIcon } from "@/core/views/icons/drawnIcons";
import { BatteryMark } from "@/core/views/marks/BatteryMark";
import { LiveDot } from "@/core/views/marks/LiveDot";
import { useTranslation } from "@/texts";

import { useRobotStore } from "../useRobotStore";
import { batteryText } from "./batteryText";
import { WifiStatusMark } from "./WifiStatusMark";
import { StatusDialogs } from "./StatusDialogs";
import { useRobotWifi } from "./useRobotWifi";
import { useStatusDialogs } from "./useStatusDialogs";

/** The robot's state at a glance: its link, its Wi-Fi and its battery. A press shows more. */
export function CustomStatusBar({ style }: { style?: StyleProp<ViewStyle> }) {
  const { t } = useTranslation();
  const isConnected = useRobotStore(({ robot }) => robot.isConnected);
  // The battery level is unknown before the first report. An empty battery would be a false alarm.
  const battery = useRobotStore(({ robot }) => Number(robot.battery || NaN));
  const isCharging = useRobotStore(({ robot }) => robot.batChg === "ON");
  const robotWifi = useRobotWifi();
  const dialogs = useStatusDialogs();
  return (
    <>
      <Pill
        style={style}
        aria-label={t("common.components.robotStatusModal.title")}
        hitSlop={12}
        onPress={() => dialogs.open("status")}
        label={isConnected ? batteryText(battery) : undefined}
      >
        <LiveDot isLive={isConnected}>
          <Icon of={RobotIcon} size={28} color={isConnected ? colors.text : colors.muted} />
        </LiveDot>
        <WifiStatusMark isRobotOn={robotWifi.wifi.isOn} />
        {isConnected && <BatteryMark percent={battery} isCharging={isCharging} />}
        {isConnected && isCharging && <Icon of={Zap} size={20} color={colors.go} />}
      </Pill>
      <StatusDialogs dialogs={dialogs} robotWifi={robotWifi} />
    </>
  );
}
