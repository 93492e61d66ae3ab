import { useState } from "react";
import { Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles, inRow } from "@/core/design/designStyles";
import { toastApi } from "@/core/overlays/toastApi";
import { Pill } from "@/core/views/controls/Pill";
import { Screen } from "@/core/views/Screen";
import { Touchable } from "@/core/views/Touchable";
import { LoadingImage } from "@/core/views/waiting/LoadingImage";
import { useTranslation } from "@/texts";

import { commonDances, type Dance } from "./test-page/commonDances";
import { TitledList } from "./test-page/TitledList";
import type { WsClient } from "./fleet/createWsClient";
import { scanAndConnectAll } from "./fleet/scan";
import { connectedClients, isSearching, useLanDeviceStore } from "./fleet/useLanDeviceStore";
import { openWifiSettings } from "./openWifiSettings";
import { startFleetRun } from "./run/fleetRun";

type Api = WsClient["api"];
type Command = {
  text: "actionLibraryMode" | "enterActionLibrary" | "exitActionLibrary";
  tell: (robot: Api) => Promise<unknown>;
};
const commands: Command[] = [
  { text: "actionLibraryMode", tell: (robot) => robot.requestGetActionLibraryStatus() },
  { text: "enterActionLibrary", tell: (robot) => robot.requestSetMotionEngine(1) },
  { text: "exitActionLibrary", tell: (robot) => robot.requestSetMotionEngine(0) },
];

/**
 * Resolves to the answers of all connected robots, in the order of their arrival. Robots that do not answer are left
 * out.
 */
async function sendToAll<Reply>(ask: (robot: Api) => Promise<Reply>) {
  const replies: Reply[] = [];
  await Promise.allSettled(connectedClients().map(async ({ api }) => void replies.push(await ask(api))));
  return replies;
}

/**
 * Lets developers test the connections of a fleet by hand. The commands go to all connected robots, without any checks.
 */
export function SwarmTempScreen() {
  const styles = useStyles();
  const { t } = useTranslation();
  const devices = useLanDeviceStore((lan) => lan.devices);
  const isScanning = useLanDeviceStore(isSearching);
  const connected = devices.filter((device) => device.connected);
  const [dances, setDances] = useState<Dance[]>([]);
  const [chosen, setChosen] = useState<Dance>();

  async function refresh() {
    const replies = await sendToAll((robot) => robot.requestGetDanceList({ timeoutMs: 3_000, hasAnyGuid: true }));
    setDances(commonDances(replies.map(({ data }) => data.dances)));
    setChosen(undefined);
  }
  function run() {
    if (!chosen) return toastApi.error(t("swarm.temp.selectDanceRequired"));
    // The dance starts like any run of the fleet, so that the exit slider is shown.
    startFleetRun(
      { workMapping: chosen.rc_mapping },
      connected.map(({ ip }) => ip),
    );
  }
  const command = [styles.command, !chosen && styles.dimmed];
  return (
    <Screen title={t("common.back")}>
      <View style={styles.bar}>
        <Pill label={t("swarm.temp.networkSettings")} onPress={openWifiSettings} />
        <Pill label={t("swarm.temp.scanDevices")} onPress={scanAndConnectAll}>
          {isScanning && <LoadingImage style={styles.spinner} />}
        </Pill>
      </View>
      <View style={styles.columns}>
        <View style={styles.column}>
          <TitledList
            title={t("swarm.temp.deviceListWithCount", { connected: connected.length, total: devices.length })}
            emptyText={t("swarm.temp.noDevices")}
            rows={devices.map(({ ip, accid, connected: isConnected }) => (
              <View key={ip} style={styles.row}>
                <View style={styles.robot}>
                  <Text style={styles.name}>{accid || ip}</Text>
                  {!!accid && <Text style={styles.address}>{ip}</Text>}
                </View>
                <View style={[styles.dot, isConnected && styles.live]} />
              </View>
            ))}
          />
        </View>
        <View style={styles.column}>
          <TitledList
            title={t("swarm.temp.danceList")}
            button={<Pill label={t("common.refresh")} onPress={refresh} />}
            emptyText={t("swarm.temp.noDances")}
            rows={dances.map((dance) => (
              <Touchable
                key={dance.id}
                style={[styles.row, dance === chosen && styles.chosen]}
                aria-selected={dance === chosen}
                onPress={() => setChosen(dance)}
              >
                <Text style={styles.name}>{dance.name}</Text>
              </Touchable>
            ))}
          />
          <View style={styles.buttons}>
            {commands.map(({ text, tell }) => (
              <Pill key={text} style={command} label={t(`swarm.temp.${text}`)} onPress={() => sendToAll(tell)} />
            ))}
            <Pill
              style={command}
              label={chosen ? t("swarm.temp.executeDance", { name: chosen.name }) : t("swarm.temp.selectDancePrompt")}
              movesRobot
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
  row: { ...inRow, minHeight: 48, paddingHorizontal: 16, borderRadius: 8 },
  chosen: { backgroundColor: colors.control },
  name: { fontSize: 18, lineHeight: 26, color: colors.text },
  robot: { flex: 1, paddingVertical: 4 },
  address: { fontSize: 14, lineHeight: 20, color: colors.muted },
  dot: { square: 10, borderRadius: 5, backgroundColor: colors.stop },
  live: { backgroundColor: colors.go },
  buttons: { flexDirection: "row", flexWrap: "wrap", gap: 12 },
  // With this width, there are two buttons in each row.
  command: { flexGrow: 1, width: 290 },
  dimmed: { opacity: 0.5 },
});
