import ChevronRight from "lucide-react-native/icons/chevron-right";
import Lock from "lucide-react-native/icons/lock";
import { Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles, inRow } from "@/core/design/designStyles";
import { Icon } from "@/core/views/Icon";
import { Touchable } from "@/core/views/Touchable";
import { useTranslation } from "@/texts";

import { getWifiBandLabel, isSameSsid, normalizeSsid, type ScannedNetwork } from "./networks";
import { useNetworkStore } from "./useNetworkStore";
import { WifiBar } from "./WifiBar";

type WifiRowProps = {
  network: ScannedNetwork;
  marksSaved: boolean;
  connectedSsid?: string | null;
  onPress: () => void;
};

export function WifiRow({ network, marksSaved, connectedSsid, onPress }: WifiRowProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const isSaved = useNetworkStore(({ savedWifiPasswords }) => normalizeSsid(network.SSID) in savedWifiPasswords);
  return (
    <Touchable onPress={onPress}>
      <WifiBar network={network}>
        {isSaved && marksSaved && <Text style={styles.saved}>{t("common.components.networkSettings.saved")}</Text>}
        {isSameSsid(connectedSsid, network.SSID) && (
          <View style={styles.connected}>
            <View style={styles.dot} />
            <Text style={styles.connectedText}>{t("common.components.networkSettings.connected")}</Text>
          </View>
        )}
        <View style={styles.gap} />
        <Text style={styles.band}>{getWifiBandLabel(network.frequency)}</Text>
        <Icon of={Lock} size={20} color={colors.muted} />
        <Icon of={ChevronRight} size={20} color={colors.muted} />
      </WifiBar>
    </Touchable>
  );
}

const useStyles = designStyles({
  saved: {
    paddingHorizontal: 8,
    paddingVertical: 2,
    borderRadius: 6,
    fontSize: 14,
    lineHeight: 20,
    color: colors.text,
    backgroundColor: colors.pressed,
  },
  connected: { ...inRow, gap: 6 },
  dot: { square: 8, borderRadius: 4, backgroundColor: colors.go },
  connectedText: { fontSize: 16, lineHeight: 24, color: colors.go },
  gap: { flex: 1 },
  band: { fontSize: 20, lineHeight: 28, color: colors.body },
});
