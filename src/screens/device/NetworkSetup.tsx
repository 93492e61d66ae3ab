import ChevronLeft from "lucide-react-native/icons/chevron-left";
import { Image, KeyboardAvoidingView, Text, View } from "react-native";

import { colors, gradients } from "@/core/design/colors";
import { at, designStyles } from "@/core/design/designStyles";
import { pause } from "@/core/flow";
import { toastApi } from "@/core/overlays/toastApi";
import { useProductLine } from "@/core/robotTypes";
import { useOnLeave } from "@/core/useOnLeave";
import { IconButton } from "@/core/views/controls/IconButton";
import { Panel } from "@/core/views/Panel";
import { useWifiPicker, type WifiTexts } from "@/robot-link/wifi/useWifiPicker";
import { WifiList } from "@/robot-link/wifi/WifiList";
import { WifiPasswordForm } from "@/robot-link/wifi/WifiPasswordForm";
import { useTranslation } from "@/texts";

import { setupByLine } from "./setupByLine";
import { NumberBadge } from "./NumberBadge";
import { openNextScreen } from "./openNextScreen";
import { routeAfterWifi } from "./routeAfterWifi";
import { SetupScreen } from "./SetupScreen";
import { SkipLink } from "./SkipLink";

const texts: WifiTexts = {
  connecting: "device.connection.connecting",
  failed: "device.network.configFailed",
  wrongPassword: "device.network.passwordError",
};

/** Connects the new robot to the home Wi-Fi. */
export function NetworkSetup() {
  const styles = useStyles();
  const { t } = useTranslation();
  const goOn = () => openNextScreen(routeAfterWifi());
  const wifi = useWifiPicker(texts, async (_, step) => {
    await step(pause(1_000));
    toastApi.close();
    goOn();
  });
  useOnLeave(wifi.stop);

  return (
    <SetupScreen title={t("device.network.title")}>
      <Image style={styles.picture} source={setupByLine[useProductLine()].network} />
      <View style={styles.reasons}>
        {([1, 2] as const).map((number) => (
          <View key={number} style={styles.reason}>
            <NumberBadge number={number} />
            <Text style={styles.reasonText}>{t(`device.network.step${number}`)}</Text>
          </View>
        ))}
      </View>
      <KeyboardAvoidingView style={styles.area} behavior="padding">
        <Panel style={styles.card}>
          {wifi.chosen ? (
            <>
              <IconButton style={styles.back} icon={ChevronLeft} label={t("common.back")} onPress={wifi.reset} />
              <WifiPasswordForm wifi={wifi} />
            </>
          ) : (
            <WifiList wifi={wifi} background={gradients.panel[1]} />
          )}
        </Panel>
      </KeyboardAvoidingView>
      <SkipLink
        style={styles.skip}
        onPress={() => {
          wifi.stop();
          goOn();
        }}
      />
    </SetupScreen>
  );
}

const useStyles = designStyles({
  picture: at(80, 180, 480, 300),
  reasons: { ...at(80, 528, 400, 160), gap: 16 },
  reason: { flexDirection: "row", gap: 16 },
  reasonText: { flex: 1, fontSize: 18, lineHeight: 26, paddingTop: 3, color: colors.text },
  area: at(640, 112, 616, 592),
  card: { flex: 1, justifyContent: "center", paddingHorizontal: 24, paddingVertical: 16 },
  back: { marginLeft: -4, marginTop: 8 },
  skip: { position: "absolute", left: 640, width: 616, top: 728, justifyContent: "center" },
});
