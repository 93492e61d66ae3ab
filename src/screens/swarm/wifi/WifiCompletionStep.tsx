import Play from "lucide-react-native/icons/play";
import { Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { MainButton } from "@/core/views/controls/MainButton";
import { QuietButton } from "@/core/views/controls/QuietButton";
import { useTranslation } from "@/texts";

import { StatusMark } from "../StatusMark";

type WifiCompletionProps = {
  /** The robots that have not joined the network. */
  failedDevices: string[];
  haveAllFailed: boolean;
  onBack: () => void;
  onDone: () => void;
};

export function WifiCompletionStep({ failedDevices, haveAllFailed, onBack, onDone }: WifiCompletionProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const allSuccess = failedDevices.length === 0;
  return (
    <View style={styles.area}>
      <StatusMark status={allSuccess ? "done" : "failed"} isLarge />
      <Text style={styles.title} role="status">
        {t(allSuccess ? "swarm.wifiCompletion.configSuccess" : "swarm.wifiCompletion.configFailed")}
      </Text>
      {allSuccess || haveAllFailed ? (
        <Text style={styles.message}>
          {t(allSuccess ? "swarm.wifiCompletion.successMessage" : "swarm.wifiCompletion.allFailedMessage")}
        </Text>
      ) : (
        <Text style={styles.message}>
          {t("swarm.wifiCompletion.partialFailPrefix")} <Text style={styles.robots}>{failedDevices.join("、")}</Text>{" "}
          {t("swarm.wifiCompletion.partialFailSuffix")}
        </Text>
      )}
      <View style={styles.buttons}>
        {allSuccess ? (
          <>
            <QuietButton style={styles.button} label={t("common.back")} onPress={onBack} />
            <MainButton style={styles.button} icon={Play} label={t("swarm.common.executeTask")} onPress={onDone} />
          </>
        ) : (
          <MainButton style={styles.button} label={t("swarm.wifiCompletion.reconfigure")} onPress={onBack} />
        )}
      </View>
    </View>
  );
}

const useStyles = designStyles({
  area: { position: "absolute", left: 160, right: 160, top: 244, bottom: 88, alignItems: "center", gap: 16 },
  title: { marginTop: 16, fontSize: 26, lineHeight: 36, fontWeight: "600", letterSpacing: -0.26, color: colors.text },
  message: { fontSize: 20, lineHeight: 28, textAlign: "center", color: colors.body },
  robots: { fontSize: 20, fontWeight: "500", color: colors.stop },
  buttons: { marginTop: 32, flexDirection: "row", gap: 16 },
  button: { width: 280 },
});
