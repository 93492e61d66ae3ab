import { Text } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { ConfirmDialog } from "@/core/overlays/ConfirmDialog";
import { useTranslation } from "@/texts";

import { FirmwareUpgradeDialog } from "../firmware/FirmwareUpgradeDialog";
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
  return (
    <>
      {/* This dialog is mounted only while it is open. Otherwise, every report of the robot would render it. */}
      {dialog === "status" && <RobotStatusModal dialogs={dialogs} connectedSsid={wifi.ssid} />}
      <NetworkSettingsModal
        isOpen={dialog === "network"}
        onClose={dialogs.close}
        robotConnectedSsid={wifi.ssid}
        onWifiConfigured={setConfigured}
      />
      <FirmwareUpgradeDialog
        isOpen={dialog === "download"}
        isBusy={dialogs.isDownloading}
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

const useStyles = designStyles({
  blocked: { fontSize: 20, lineHeight: 28, textAlign: "center", color: colors.body },
});
