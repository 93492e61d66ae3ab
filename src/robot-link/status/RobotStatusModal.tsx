import Activity from "lucide-react-native/icons/activity";
import BatteryMedium from "lucide-react-native/icons/battery-medium";
import RefreshCw from "lucide-react-native/icons/refresh-cw";
import Wifi from "lucide-react-native/icons/wifi";

import { colors } from "@/core/design/colors";
import { SimpleAlert } from "@/core/overlays/SimpleAlert";
import { getRobotStatusLabel, getWalkGaitLabel } from "@/core/robotLabels";
import { RobotIcon, WalkIcon } from "@/core/views/icons/drawnIcons";
import { useLocaleStore, useTranslation } from "@/texts";

import { useRobotStore } from "../useRobotStore";
import { batteryText } from "./batteryText";
import { FirmwareRow } from "./FirmwareRow";
import { LiveValue, StatusLine, StatusLink, StatusRow, StatusRows, StatusValue } from "./StatusRow";
import type { useStatusDialogs } from "./useStatusDialogs";

type RobotStatusModalProps = {
  connectedSsid?: string;
  dialogs: Pick<ReturnType<typeof useStatusDialogs>, "open" | "openNetwork" | "close">;
};

/** Six rows about the robot, with links to its Wi-Fi settings and to a firmware upgrade. */
export function RobotStatusModal({ connectedSsid, dialogs }: RobotStatusModalProps) {
  const { t } = useTranslation();
  const locale = useLocaleStore((state) => state.locale);
  const { isConnected, accid, robotStatus, battery, batChg, walkGait } = useRobotStore(({ robot }) => robot);
  const known = (value: string) => (isConnected ? value.trim() || "--" : "-");
  const status = getRobotStatusLabel(robotStatus.trim(), locale);
  const ssid = connectedSsid?.trim();
  return (
    <SimpleAlert
      isOpen
      width={480}
      height={520}
      title={t("common.components.robotStatusModal.title")}
      onClose={dialogs.close}
    >
      <StatusRows>
        <StatusRow icon={RobotIcon} label={t("common.components.robotStatusModal.deviceLabel")} value={known(accid)} />
        <StatusRow icon={Activity} label={t("common.components.robotStatusModal.statusLabel")}>
          <StatusLine wraps>
            <LiveValue isLive={isConnected} color={colors.go}>
              {t(`common.components.robotStatusModal.${isConnected ? "online" : "offline"}`)}
            </LiveValue>
            {isConnected && !!status && <StatusValue>{`[ ${status} ]`}</StatusValue>}
          </StatusLine>
        </StatusRow>
        <StatusRow icon={Wifi} label={t("common.components.robotStatusModal.networkLabel")}>
          <StatusLine>
            <LiveValue isLive={!!ssid}>{ssid || t("common.components.robotStatusModal.notConfigured")}</LiveValue>
            <StatusLink
              icon={ssid ? RefreshCw : undefined}
              label={t(ssid ? "common.switch" : "common.components.robotStatusModal.goConfigure")}
              onPress={dialogs.openNetwork}
            />
          </StatusLine>
        </StatusRow>
        <StatusRow icon={BatteryMedium} label={t("common.components.robotStatusModal.batteryLabel")}>
          <StatusLine>
            <StatusValue>{isConnected ? batteryText(Number(battery || NaN)) : "-"}</StatusValue>
            {isConnected && batChg === "ON" && (
              <StatusValue>{t("common.components.robotStatusModal.charging")}</StatusValue>
            )}
          </StatusLine>
        </StatusRow>
        <StatusRow
          icon={WalkIcon}
          label={t("common.components.robotStatusModal.gaitLabel")}
          value={known(getWalkGaitLabel(walkGait.trim(), locale))}
        />
        <FirmwareRow onUpgrade={() => dialogs.open("download")} onInstallFirmware={() => dialogs.open("install")} />
      </StatusRows>
    </SimpleAlert>
  );
}
