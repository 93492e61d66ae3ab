import { useEffect, useRef } from "react";
import { ScrollView, Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { at, designStyles } from "@/core/design/designStyles";
import { MainButton } from "@/core/views/controls/MainButton";
import { QuietButton } from "@/core/views/controls/QuietButton";
import { Panel } from "@/core/views/Panel";
import { useTranslation } from "@/texts";

import { RobotCard } from "../RobotCard";
import { StatusMark } from "../StatusMark";
import { useWifiSetup } from "./useWifiSetup";
import type { ChosenWifi } from "./WifiSelectionStep";

type WifiConfigurationProps = {
  wifi: ChosenWifi;
  devices: string[];
  onBack: () => void;
  /** Called with the robots that have not joined the network. */
  onComplete: (failedDevices: string[]) => void;
};

const COLUMNS = 3;

export function WifiConfigurationStep({ wifi, devices, onBack, onComplete }: WifiConfigurationProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const { statuses, start, isRunning } = useWifiSetup(devices, wifi, onComplete);
  // Scrolls to the robot whose turn it is, so that the row above it stays visible.
  const list = useRef<ScrollView>(null);
  const tops = useRef<number[]>([]);
  const current = statuses.indexOf("busy");
  useEffect(() => {
    if (current >= 0) list.current?.scrollTo({ y: tops.current[current - COLUMNS] ?? 0 });
  }, [current]);
  return (
    <>
      <Panel style={styles.panel}>
        <Text style={styles.title} role="status">
          {t(isRunning ? "swarm.wifiConfiguration.configuring" : "swarm.wifiConfiguration.configTitle")}
        </Text>
        <ScrollView ref={list} contentContainerStyle={styles.grid}>
          {devices.map((name, i) => {
            const status = statuses[i];
            return (
              <View key={i} onLayout={({ nativeEvent }) => void (tops.current[i] = nativeEvent.layout.y)}>
                <RobotCard style={styles.robot} accid={name} isLit={status ? status === "busy" || undefined : false}>
                  {status && <StatusMark status={status} />}
                </RobotCard>
              </View>
            );
          })}
        </ScrollView>
      </Panel>
      <View style={styles.buttons}>
        <QuietButton style={styles.button} label={t("common.back")} disabled={isRunning} onPress={onBack} />
        <MainButton
          style={styles.button}
          label={t("swarm.wifiConfiguration.startConnect")}
          disabled={isRunning}
          onPress={start}
        />
      </View>
    </>
  );
}

const useStyles = designStyles({
  panel: { ...at(24, 204, 1232, 400), paddingTop: 32, paddingHorizontal: 32, borderRadius: 20 },
  title: { marginBottom: 24, fontSize: 22, lineHeight: 32, fontWeight: "600", color: colors.text },
  grid: { flexDirection: "row", flexWrap: "wrap", gap: 16, paddingBottom: 32 },
  robot: { width: 378, height: 80, borderColor: colors.edge, backgroundColor: colors.field },
  buttons: { ...at(24, 652, 1232, 60), flexDirection: "row", justifyContent: "center", gap: 16 },
  button: { width: 280 },
});
