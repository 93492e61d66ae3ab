import ChevronLeft from "lucide-react-native/icons/chevron-left";
import { useState } from "react";
import { Image, KeyboardAvoidingView, Text, View } from "react-native";

import pemko from "@/assets/device/network-pemko.webp";
import zefra from "@/assets/device/network-zefra.webp";
import { colors, gradients } from "@/core/design/colors";
import { at, designStyles } from "@/core/design/designStyles";
import { PressGuard } from "@/core/overlays/PressGuard";
import { useProductLine } from "@/core/robotTypes";
import { MainButton } from "@/core/views/controls/MainButton";
import { TextField } from "@/core/views/controls/TextField";
import { Icon } from "@/core/views/Icon";
import { Panel } from "@/core/views/Panel";
import { Touchable } from "@/core/views/Touchable";
import type { ScannedNetwork } from "@/robot-link/wifi/networks";
import { useWifiScan } from "@/robot-link/wifi/useWifiScan";
import { WifiBar } from "@/robot-link/wifi/WifiBar";
import { WifiList } from "@/robot-link/wifi/WifiList";
import { useTranslation } from "@/texts";

/** The network that the robots will join, and its password. */
export type ChosenWifi = { network: ScannedNetwork; password: string };

const pictures = { zefra, pemko };

export function WifiSelectionStep({ onSelect }: { onSelect: (wifi: ChosenWifi) => void }) {
  const styles = useStyles();
  const { t } = useTranslation();
  const scan = useWifiScan();
  const [network, choose] = useState<ScannedNetwork>();
  return (
    <>
      <Text style={styles.prompt}>{t("swarm.wifiSelection.selectWifiPrompt")}</Text>
      <Image style={styles.picture} source={pictures[useProductLine()]} resizeMode="contain" />
      <KeyboardAvoidingView style={styles.area} behavior="padding">
        <Panel style={styles.card}>
          {network ? (
            <PasswordForm network={network} onBack={() => choose(undefined)} onSelect={onSelect} />
          ) : (
            <WifiList wifi={{ ...scan, choose }} marksSaved={false} background={gradients.panel[1]} />
          )}
        </Panel>
      </KeyboardAvoidingView>
    </>
  );
}

type PasswordFormProps = { network: ScannedNetwork; onBack: () => void; onSelect: (wifi: ChosenWifi) => void };

function PasswordForm({ network, onBack, onSelect }: PasswordFormProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const [password, setPassword] = useState("");
  return (
    <PressGuard>
      <Touchable style={styles.back} aria-label={t("common.back")} hitSlop={12} onPress={onBack}>
        <Icon of={ChevronLeft} size={30} />
      </Touchable>
      <View style={styles.form}>
        <WifiBar network={network} />
        <TextField
          placeholder={t("common.components.networkSettings.passwordPlaceholder")}
          value={password}
          onChangeText={setPassword}
          autoCapitalize="none"
          autoCorrect={false}
          isSecret
        />
        <MainButton
          style={[styles.connect, !password && styles.dimmed]}
          label={t("common.components.networkSettings.connect")}
          disabled={!password}
          onPress={() => onSelect({ network, password })}
        />
      </View>
    </PressGuard>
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
  back: { square: 30, marginLeft: -4, marginTop: 8 },
  form: { flex: 1, justifyContent: "center", gap: 16 },
  connect: { marginTop: 16 },
  dimmed: { opacity: 0.6 },
});
