import ChevronLeft from "lucide-react-native/icons/chevron-left";
import { View } from "react-native";

import { at, designStyles } from "@/core/design/designStyles";
import { DialogCard } from "@/core/overlays/DialogCard";
import { DialogFooter } from "@/core/overlays/DialogFooter";
import { Icon } from "@/core/views/Icon";
import { Touchable } from "@/core/views/Touchable";
import { useTranslation } from "@/texts";

import { useWifiPicker, type WifiTexts } from "./useWifiPicker";
import { WifiList } from "./WifiList";
import { WifiPasswordForm } from "./WifiPasswordForm";

type NetworkSettingsProps = {
  onClose: () => void;
  /** The network that the robot is connected to. */
  robotConnectedSsid?: string | null;
  /** Gets the name of the robot's new network. */
  onWifiConfigured?: (ssid: string) => void;
};

const texts: WifiTexts = {
  connecting: "common.components.networkSettings.connecting",
  failed: "common.components.networkSettings.configureFailedRetry",
  wrongPassword: "common.components.networkSettings.wrongPasswordRetry",
};

/** Connects the robot to a Wi-Fi network that the tablet sees. Closing the dialog cancels this. */
export const NetworkSettingsModal = ({ isOpen = false, ...dialog }: NetworkSettingsProps & { isOpen?: boolean }) =>
  // The content is mounted only while the dialog is open, since it scans at once. A scan may send the user to the
  // tablet's location settings.
  isOpen && <OpenNetworkSettings {...dialog} />;

function OpenNetworkSettings({ onClose, robotConnectedSsid = null, onWifiConfigured }: NetworkSettingsProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const wifi = useWifiPicker(texts, (ssid) => {
    onWifiConfigured?.(ssid);
    onClose();
  });
  return (
    <DialogCard
      isOpen
      title={t(`common.components.networkSettings.${wifi.chosen ? "passwordTitle" : "title"}`)}
      width={840}
      hasCross
      onClose={onClose}
      closesBeside={false}
    >
      <View style={styles.body}>
        {wifi.chosen ? (
          <WifiPasswordForm wifi={wifi} style={styles.form} />
        ) : (
          <WifiList
            wifi={wifi}
            title={t("common.components.networkSettings.allNetworks")}
            connectedSsid={robotConnectedSsid}
          />
        )}
      </View>
      <DialogFooter buttons={[{ label: t("common.close"), onPress: onClose }]} />
      {wifi.chosen && (
        <Touchable style={styles.back} aria-label={t("common.back")} hitSlop={9} onPress={wifi.reset}>
          <Icon of={ChevronLeft} size={30} />
        </Touchable>
      )}
    </DialogCard>
  );
}

const useStyles = designStyles({
  body: { height: 487, flexShrink: 1, paddingHorizontal: 24, paddingTop: 16 },
  form: { width: 560, alignSelf: "center", paddingBottom: 16 },
  back: at(20, 25, 30, 30),
});
