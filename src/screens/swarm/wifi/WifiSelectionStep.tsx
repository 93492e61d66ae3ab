import ChevronLeft from "lucide-react-native/icons/chevron-left";
import { useState } from "react";
import { Image, KeyboardAvoidingView, Text } from "react-native";

import pemko from "@/assets/device/network-pemko.webp";
import zefra from "@/assets/device/network-zefra.webp";
import { colors, gradients } from "@/core/design/colors";
import { at, designStyles } from "@/core/design/designStyles";
import { useProductLine } from "@/core/robotTypes";
import { IconButton } from "@/core/views/controls/IconButton";
import { Panel } from "@/core/views/Panel";
import type { ScannedNetwork } from "@/robot-link/wifi/networks";
import { useWifiScan } from "@/robot-link/wifi/useWifiScan";
import { WifiList } from "@/robot-link/wifi/WifiList";
import { WifiPasswordForm } from "@/robot-link/wifi/WifiPasswordForm";
import { useTranslation } from "@/texts";

/** The network that the robots will join, and its password. */
export type ChosenWifi = { network: ScannedNetwork; password: string };

const pictures = { zefra, pemko };

export function WifiSelectionStep({ onSelect }: { onSelect: (wifi: ChosenWifi) => void }) {
  const styles = useStyles();
  const { t } = useTranslation();
  const scan = useWifiScan();
  const [chosen, setChosen] = useState<ScannedNetwork>();
  const [typed, setTyped] = useState("");
  const choose = (network?: ScannedNetwork) => {
    setChosen(network);
    setTyped("");
  };
  const connect = () => chosen && onSelect({ network: chosen, password: typed });
  return (
    <>
      <Text style={styles.prompt}>{t("swarm.wifiSelection.selectWifiPrompt")}</Text>
      <Image style={styles.picture} source={pictures[useProductLine()]} resizeMode="contain" />
      <KeyboardAvoidingView style={styles.area} behavior="padding">
        <Panel style={styles.card}>
          {chosen ? (
            <>
              <IconButton style={styles.back} icon={ChevronLeft} label={t("common.back")} onPress={() => choose()} />
              <WifiPasswordForm wifi={{ chosen, typed, setTyped, canConnect: !!typed, connect }} canClear={false} />
            </>
          ) : (
            <WifiList wifi={{ ...scan, choose }} marksSaved={false} background={gradients.panel[1]} />
          )}
        </Panel>
      </KeyboardAvoidingView>
    </>
  );
}

const useStyles = designStyles({
  prompt: { ...at(24, 212, 584, 64), fontSize: 22, lineHeight: 32, fontWeight: "600", color: colors.text },
  picture: at(24, 304, 584, 408),
  area: at(640, 204, 616, 560),
  card: {
    flex: 1,
    justifyContent: "center",
    paddingHorizontal: 24,
    paddingVertical: 16,
    borderRadius: 20,
  },
  back: { marginLeft: -4, marginTop: 8 },
});
