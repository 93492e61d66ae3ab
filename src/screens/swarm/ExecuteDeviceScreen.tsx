import { router, useLocalSearchParams } from "expo-router";
import { useEffect } from "react";
import { Text, View } from "react-native";

import teamLight from "@/assets/swarm/team-light.webp";
import team from "@/assets/swarm/team.webp";
import { colors } from "@/core/design/colors";
import { at, centered, designStyles, inRow } from "@/core/design/designStyles";
import { linkTo } from "@/core/linkTo";
import { DialogCard } from "@/core/overlays/DialogCard";
import { DialogFooter } from "@/core/overlays/DialogFooter";
import { toastApi } from "@/core/overlays/toastApi";
import { FadedRows } from "@/core/views/FadedRows";
import { Screen } from "@/core/views/Screen";
import { EmptyState } from "@/core/views/waiting/EmptyState";
import { LoadingImage } from "@/core/views/waiting/LoadingImage";
import { phoneWifi } from "@/platform/phoneWifi";
import { RescanButton } from "@/robot-link/wifi/RescanButton";
import { useTranslation } from "@/texts";

import { useRunChecks } from "./checks/useRunChecks";
import { cancelScan, disconnectAllExcept, scanAndConnectAll } from "./fleet/scan";
import { connectedClients, isSearching, useLanDeviceStore } from "./fleet/useLanDeviceStore";
import { RobotRow } from "./robots/RobotRow";
import { RunBar } from "./robots/RunBar";
import { useMaterialSync } from "./robots/useMaterialSync";
import { useSelectedRobots } from "./robots/useSelectedRobots";
import { startFleetRun } from "./run/fleetRun";
import { getTaskById, useSwarmTaskStore, useTask, withTasks } from "./tasks/useSwarmTaskStore";
import { Tip } from "./Tip";

/** Selects the robots for a task, and starts it. */
export const ExecuteDeviceScreen = withTasks(function ExecuteDevice() {
  const styles = useStyles();
  const { t } = useTranslation();
  const { taskId = "" } = useLocalSearchParams<{ taskId?: string }>();
  const task = useTask(taskId);
  const isScanning = useLanDeviceStore(isSearching);
  const { robots, selected, isFull, toggle, deselectAll } = useSelectedRobots(task?.devices);
  const { sync, isSyncing } = useMaterialSync(task, selected);
  useEffect(() => {
    if (connectedClients().length === 0) return scanAndConnectAll();
    console.log("[swarm] executeDevice mount: reuse existing ws devices, skip rescan");
    void phoneWifi.keepOnWifi("fleet");
  }, []);

  const checks = useRunChecks({
    height: 340,
    onConfirmed: () => disconnectAllExcept(selected),
    // After `onConfirmed`, `devices` contains exactly the selected robots. `selected` would lack those that have lost
    // their connection, for example while they got a new battery. The checks connect to them again.
    findRobots() {
      const ips = useLanDeviceStore.getState().devices.map(({ ip }) => ip);
      if (ips.length === 0) toastApi.error(t("swarm.executeDevice.selectAtLeastOneRobot"));
      return ips;
    },
    noRobotText: "swarm.executeDevice.noConnectedDevice",
    onPassed(ips) {
      const accids = useLanDeviceStore.getState().devices.flatMap(({ accid }) => accid || []);
      // The task is updated before the run starts, because the run needs the files on all robots of the task.
      useSwarmTaskStore.getState().updateTask(taskId, { devices: accids });
      startFleetRun(getTaskById(taskId), ips);
      router.push(linkTo("/(swarm)/swarmRunning", { taskId }));
    },
  });

  return (
    <Screen backdrop={robots.length > 0 ? { picture: team, light: teamLight } : undefined} title={t("common.back")}>
      <View style={styles.header}>
        <Text style={styles.title}>
          <Text style={styles.star}>* </Text>
          {t("swarm.executeDevice.selectRobots", { count: selected.length })}
        </Text>
        <RescanButton
          label={t("common.refresh")}
          color={colors.warm}
          isBusy={isScanning}
          onPress={() => {
            deselectAll();
            scanAndConnectAll();
          }}
        />
      </View>
      {robots.length === 0 && !isScanning && (
        <EmptyState style={styles.empty} title={t("swarm.executeDevice.noConnectableRobots")}>
          <View style={styles.tips}>
            <Tip text="swarm.executeDevice.emptyTipConnectDevices" />
            <Tip text="swarm.executeDevice.emptyTipConnectTablet" leadsToWifi />
            <Tip text="swarm.executeDevice.emptyTipRefresh" />
          </View>
        </EmptyState>
      )}
      {robots.length > 0 && (
        <FadedRows
          style={styles.list}
          background={colors.screenFoot}
          contentContainerStyle={styles.rows}
          data={robots}
          keyExtractor={({ ip }) => ip}
          extraData={selected}
          renderItem={({ item: { ip, accid = ip } }) => (
            <RobotRow
              accid={accid}
              isSelected={selected.includes(ip)}
              disabled={isFull && !selected.includes(ip)}
              onPress={() => toggle(ip)}
            />
          )}
        />
      )}
      {robots.length > 0 && (
        <RunBar
          needsSync={task?.workSource === "choreography"}
          disabled={selected.length === 0 || isSyncing}
          isSyncing={isSyncing}
          onSync={sync}
          onRun={checks.ask}
        />
      )}
      <DialogCard isOpen={isScanning} minHeight={282} closesBeside={false}>
        <View style={styles.scanning}>
          <LoadingImage />
          <Text style={styles.scanningText}>{t("swarm.common.loading")}</Text>
        </View>
        <DialogFooter buttons={[{ label: t("common.cancel"), isMain: true, onPress: cancelScan }]} />
      </DialogCard>
      {checks.dialogs}
    </Screen>
  );
});

const useStyles = designStyles({
  header: { ...inRow, ...at(24, 96, 704, 40), justifyContent: "space-between" },
  title: { fontSize: 22, lineHeight: 32, fontWeight: "600", color: colors.text },
  star: { fontSize: 22, color: colors.stop },
  empty: { position: "absolute", left: 24, right: 24, top: 152, bottom: 60, backgroundColor: "transparent" },
  tips: { marginTop: 24, gap: 8 },
  list: { position: "absolute", left: 24, top: 152, bottom: 96, width: 704 },
  rows: { gap: 8 },
  scanning: { ...centered, flexGrow: 1, gap: 16 },
  scanningText: { fontSize: 20, lineHeight: 28, color: colors.body },
});
