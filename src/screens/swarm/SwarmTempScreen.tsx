import { useEffect, useState } from "react";
import { ScrollView, Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { toastApi } from "@/core/overlays/toastApi";
import { Pill } from "@/core/views/controls/Pill";
import { Screen } from "@/core/views/Screen";
import { Touchable } from "@/core/views/Touchable";
import { LoadingImage } from "@/core/views/waiting/LoadingImage";
import { useTranslation } from "@/texts";

import { commonDances, type Dance } from "./console/commonDances";
import { DeviceList } from "./console/DeviceList";
import { scanAndConnectAll } from "./fleet/scan";
import { broadcast, sendToAll } from "./fleet/sendToFleet";
import { useLanDeviceStore } from "./fleet/useLanDeviceStore";
import { openWifiSettings } from "./openWifiSettings";
import { startFleetRun, useFleetRun } from "./run/fleetRun";

/** For trying the fleet's links by hand: what is pressed goes to all connected robots, unchecked. */
export function SwarmTempScreen() {
  const styles = useStyles();
  const { t } = useTranslation();
  const isScanning = useLanDeviceStore(({ scanning }) => scanning);
  const [dances, setDances] = useState<Dance[]>([]);
  const [chosen, setChosen] = useState<Dance>();

  // The run has no page of its own that leads on from it.
  const phase = useFleetRun((fleetRun) => fleetRun.phase);
  useEffect(() => {
    if (phase === "completed" || phase === "over") useFleetRun.setState({ phase: "none" });
  }, [phase]);

  async function refresh() {
    const replies = await sendToAll((robot) => robot.requestGetDanceList(3_000, true));
    setDances(commonDances(replies.map(({ data }) => data.dances)));
    setChosen(undefined);
  }
  function run() {
    if (!chosen) return toastApi.error(t("swarm.temp.selectDanceRequired"));
    const connected = useLanDeviceStore.getState().devices.filter((device) => device.connected);
    // As a run of the fleet it brings the slide that ends it.
    startFleetRun(
      { workMapping: chosen.rc_mapping },
      connected.map(({ ip }) => ip),
    );
  }
  const askForMode = () => broadcast((robot) => robot.requestGetActionLibraryStatus());
  const setMode = (mode: 0 | 1) => broadcast((robot) => robot.requestSetMotionEngine(mode));
  const dim = !chosen && styles.dimmed;
  return (
    <Screen title={t("common.back")}>
      <View style={styles.bar}>
        <Pill label={t("swarm.temp.networkSettings")} onPress={openWifiSettings} />
        <Pill label={t("swarm.temp.scanDevices")} onPress={scanAndConnectAll}>
          {isScanning && <LoadingImage style={styles.spinner} />}
        </Pill>
      </View>
      <View style={styles.columns}>
        <DeviceList />
        <View style={styles.column}>
          <View style={styles.heading}>
            <Text style={styles.title}>{t("swarm.temp.danceList")}</Text>
            <Pill label={t("swarm.common.refresh")} onPress={refresh} />
          </View>
          <ScrollView style={styles.list} contentContainerStyle={styles.rows}>
            {dances.length === 0 && <Text style={styles.empty}>{t("swarm.temp.noDances")}</Text>}
            {dances.map((dance) => (
              <Touchable
                key={dance.id}
                style={[styles.row, dance === chosen && styles.chosen]}
                aria-selected={dance === chosen}
                onPress={() => setChosen(dance)}
              >
                <Text style={styles.name}>{dance.name}</Text>
              </Touchable>
            ))}
          </ScrollView>
          <View style={styles.buttons}>
            <Pill style={dim} label={t("swarm.temp.actionLibraryMode")} onPress={askForMode} />
            <Pill style={dim} label={t("swarm.temp.enterActionLibrary")} onPress={() => setMode(1)} />
            <Pill style={dim} label={t("swarm.temp.exitActionLibrary")} onPress={() => setMode(0)} />
            <Pill
              style={dim}
              label={chosen ? t("swarm.temp.executeDance", { name: chosen.name }) : t("swarm.temp.selectDancePrompt")}
              setsMoving
              onPress={run}
            />
          </View>
        </View>
      </View>
    </Screen>
  );
}

const useStyles = designStyles({
  bar: { marginTop: 24, flexDirection: "row", justifyContent: "center", gap: 16 },
  spinner: { square: 20 },
  columns: { flex: 1, flexDirection: "row", gap: 24, padding: 24 },
  column: { flex: 1, gap: 16 },
  heading: { height: 48, flexDirection: "row", alignItems: "center", justifyContent: "space-between" },
  title: { fontSize: 22, lineHeight: 32, fontWeight: "600", color: colors.text },
  list: { flex: 1, borderRadius: 12, backgroundColor: colors.well },
  rows: { gap: 4, padding: 12 },
  empty: { padding: 12, fontSize: 18, lineHeight: 26, color: colors.muted },
  row: { minHeight: 48, justifyContent: "center", paddingHorizontal: 16, borderRadius: 8 },
  chosen: { backgroundColor: colors.control },
  name: { fontSize: 18, lineHeight: 26, color: colors.text },
  buttons: { flexDirection: "row", flexWrap: "wrap", gap: 12 },
  dimmed: { opacity: 0.5 },
});
