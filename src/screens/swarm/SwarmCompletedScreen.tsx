import { router, useLocalSearchParams } from "expo-router";
import RotateCw from "lucide-react-native/icons/rotate-cw";
import { Text, View } from "react-native";

import { colors } from "@/core/design/colors";
import { designStyles } from "@/core/design/designStyles";
import { linkTo } from "@/core/linkTo";
import { toastApi } from "@/core/overlays/toastApi";
import { MainButton } from "@/core/views/controls/MainButton";
import { QuietButton } from "@/core/views/controls/QuietButton";
import { Screen } from "@/core/views/Screen";
import { useTranslation } from "@/texts";

import { useRunChecks } from "./checks/useRunChecks";
import { useLanDeviceStore } from "./fleet/useLanDeviceStore";
import { startFleetRun } from "./run/fleetRun";
import { FleetRunPicture } from "./run/FleetRunPicture";
import { getTaskById, useTask, withTasks } from "./tasks/useSwarmTaskStore";

/** Shown when all robots have finished a task. The user can run the task again from here. */
export const SwarmCompletedScreen = withTasks(function Completed() {
  const styles = useStyles();
  const { t } = useTranslation();
  const { taskId = "" } = useLocalSearchParams<{ taskId?: string }>();
  const task = useTask(taskId);

  /** Whether the task can be run again. If not, the user is told why. */
  function canRun() {
    const error = !task
      ? "taskNotFound"
      : !task.workMapping
        ? "workInfoMissing"
        : task.devices.length === 0
          ? "devicesNotConfigured"
          : undefined;
    if (error) toastApi.error(t(`swarm.completed.${error}`));
    return !error;
  }
  const checks = useRunChecks({
    height: 350,
    findRobots() {
      const devices = task?.devices ?? [];
      const found = useLanDeviceStore.getState().devices.filter(({ accid }) => accid && devices.includes(accid));
      if (found.length === devices.length) return found.map(({ ip }) => ip);
      toastApi.error(t("swarm.executeDevice.restartDeviceMissing"));
      return [];
    },
    noRobotText: "swarm.executeDevice.restartDeviceMissing",
    onPassed(ips) {
      startFleetRun(getTaskById(taskId), ips);
      router.replace(linkTo("/(swarm)/swarmRunning", { taskId }));
    },
  });

  return (
    <Screen>
      <FleetRunPicture title={t("swarm.completed.title")}>
        <Text style={styles.label}>{t("swarm.completed.taskNameLabel")}</Text>
        <Text style={styles.name} numberOfLines={3}>
          {task?.name ?? t("swarm.completed.unknownTask")}
        </Text>
      </FleetRunPicture>
      <View style={styles.buttons}>
        <QuietButton
          style={styles.back}
          label={t("common.back")}
          hitSlop={12}
          onPress={() => router.dismissTo("/(swarm)/swarmTaskList")}
        />
        <MainButton
          style={styles.again}
          icon={RotateCw}
          label={t("swarm.completed.executeAgain")}
          hitSlop={12}
          disabled={checks.isChecking}
          onPress={() => canRun() && checks.ask()}
        />
      </View>
      {checks.dialogs}
    </Screen>
  );
});

const useStyles = designStyles({
  label: { fontSize: 16, lineHeight: 24, color: colors.muted },
  // Wide enough for a name of 20 characters.
  name: { width: 420, fontSize: 20, lineHeight: 28, color: colors.text },
  buttons: { position: "absolute", left: 629, top: 457, flexDirection: "row", gap: 16 },
  back: { width: 140, paddingHorizontal: 16, borderRadius: 12 },
  again: { width: 190, paddingHorizontal: 16, borderRadius: 12 },
});
