import { Text } from "react-native";

import { useEnvStore } from "@/core/buildSwitches";
import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { ConfirmDialog } from "@/core/overlays/ConfirmDialog";
import { useTranslation } from "@/texts";

import { FirmwareUpgradeDialog } from "../firmware/FirmwareUpgradeDialog";
import { useFirmwareUpgrade } from "../firmware/useFirmwareUpgrade";
import { useRobotStore } from "../useRobotStore";
import { NetworkSettingsModal } from "../wifi/NetworkSettingsModal";
import { RobotStatusModal } from "./RobotStatusModal";
import type { useRobotWifi } from "./useRobotWifi";
import type { useStatusDialogs } from "./useStatusDialogs";

type StatusDialogsProps = {
  dialogs: ReturnType<typeof useStatusDialogs>;
  robotWifi: ReturnType<typeof useRobotWifi>;
};

export function StatusDialogs({ dialogs, robotWifi: { wifi, setConfigured } }: StatusDialogsProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const { dialog } = dialogs;
  const { latestVersion, description, isRequestingDownload } = useFirmwareUpgrade();
  return (
    <>
      {dialog === "status" && <OpenStatus dialogs={dialogs} connectedSsid={wifi.ssid} />}
      <NetworkSettingsModal
        isOpen={dialog === "network"}
        onClose={dialogs.close}
        robotConnectedSsid={wifi.ssid}
        onWifiConfigured={setConfigured}
      />
      <FirmwareUpgradeDialog
        isOpen={dialog === "download"}
        latestVersion={latestVersion}
        description={description}
        isRequestingDownload={isRequestingDownload || dialogs.isDownloading}
        onClose={dialogs.closeDownload}
        onDownload={dialogs.download}
      />
      <ConfirmDialog
        isOpen={dialog === "install"}
        width={396}
        height={320}
        title={t("common.firmwareUpgrade.installConfirmTitle")}
        content={t("common.firmwareUpgrade.installConfirmContent")}
        confirmText={t("common.firmwareUpgrade.installConfirmButton")}
        confirmLoading={dialogs.isInstalling}
        confirmMoves
        onCancel={dialogs.closeInstall}
        onConfirm={dialogs.install}
      />
      <ConfirmDialog
        isOpen={dialog === "blocked"}
        width={396}
        height={260}
        showCancel={false}
        confirmText={t("common.confirm")}
        onConfirm={() => dialogs.open("status")}
      >
        <Text style={styles.blocked}>{dialogs.blockedMessage}</Text>
      </ConfirmDialog>
    </>
  );
}

type OpenStatusProps = Pick<StatusDialogsProps, "dialogs"> & { connectedSsid?: string };

/** Follows the whole robot, but only while it is looked at. */
function OpenStatus({ dialogs, connectedSsid }: OpenStatusProps) {
  const robot = useRobotStore((state) => state.robot);
  const isSim = useEnvStore((state) => state.isSim);
  const firmware = useFirmwareUpgrade();
  return (
    <RobotStatusModal
      isOpen
      onClose={dialogs.close}
      isConnected={robot.isConnected}
      deviceId={robot.accid}
      robotStatus={robot.robotStatus}
      connectedSsid={connectedSsid}
      battery={Number(robot.battery || NaN)}
      batChg={robot.batChg}
      walkGait={robot.walkGait}
      firmwareVersion={firmware.currentVersion}
      pendingInstallVersion={firmware.pendingInstallVersion}
      hasFirmwareUpdate={firmware.isOutdated && !isSim}
      upgradeStep={firmware.step}
      upgradeProgress={firmware.progress}
      onSwitchNetwork={dialogs.openNetwork}
      onUpgrade={() => dialogs.open("download")}
      onInstallFirmware={() => dialogs.open("install")}
    />
  );
}

const useStyles = designStyles({
  blocked: { fontSize: 20, lineHeight: 28, textAlign: "center", color: colors.body },
});
