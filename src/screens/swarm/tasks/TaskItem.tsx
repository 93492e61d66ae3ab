import { router } from "expo-router";
import Play from "lucide-react-native/icons/play";
import Plus from "lucide-react-native/icons/plus";
import { useState } from "react";
import { Text, View } from "react-native";

import choreographyLight from "@/assets/swarm/work-choreography-light.webp";
import choreography from "@/assets/swarm/work-choreography.webp";
import danceLight from "@/assets/swarm/work-dance-light.webp";
import dance from "@/assets/swarm/work-dance.webp";
import motionLight from "@/assets/swarm/work-motion-light.webp";
import motion from "@/assets/swarm/work-motion.webp";
import { formatDateTime } from "@/core/dates";
import { colors } from "@/core/design/colors";
import { at, designStyles, inRow } from "@/core/design/designStyles";
import { linkTo } from "@/core/linkTo";
import { Menu } from "@/core/overlays/Menu";
import { toastApi } from "@/core/overlays/toastApi";
import { useConfirm } from "@/core/overlays/useConfirm";
import { useTimeZoneStore } from "@/core/timeZone";
import { Icon } from "@/core/views/Icon";
import { LitImage } from "@/core/views/LitImage";
import { Panel } from "@/core/views/Panel";
import { Touchable } from "@/core/views/Touchable";
import { useTranslation } from "@/texts";

import { ExecutionDeviceModal } from "./ExecutionDeviceModal";
import { SwarmTaskModal } from "./SwarmTaskModal";
import { type SwarmTask, useSwarmTaskStore } from "./useSwarmTaskStore";

const pictures = {
  official_dance: { picture: dance, light: danceLight },
  official_action: { picture: motion, light: motionLight },
  choreography: { picture: choreography, light: choreographyLight },
};
const SHOWN_DEVICES = 3;

export function TaskItem({ task }: { task: SwarmTask }) {
  const styles = useStyles();
  const { t } = useTranslation();
  const timeZone = useTimeZoneStore((state) => state.timeZone);
  const [dialog, setDialog] = useState<"edit" | "devices">();
  const { confirm, confirmDialog } = useConfirm();
  const { id, name, workName, workSource = "official_dance", devices, updatedAt } = task;
  const close = () => setDialog(undefined);
  async function askToDelete() {
    if (!(await confirm({ content: t("swarm.taskList.deleteContent"), confirmText: t("common.confirm") }))) return;
    if (useSwarmTaskStore.getState().deleteTask(id)) toastApi.success(t("swarm.taskList.deleteSuccess"));
  }
  const hasDevices = devices.length > 0;
  const options = [
    { value: "edit", label: t("common.edit") },
    { value: "delete", label: t("common.delete") },
  ] as const;
  return (
    <Panel style={styles.card}>
      {/* Another version of the app may have stored a kind of work that this one does not know. */}
      <LitImage style={styles.picture} of={pictures[workSource] ?? pictures.official_dance} />
      <Text style={styles.name} numberOfLines={1}>
        {name}
      </Text>
      <View style={styles.more}>
        <Menu
          label={`${t("common.edit")} ${name}`}
          options={[...options]}
          onPick={(picked) => (picked === "edit" ? setDialog(picked) : askToDelete())}
        />
      </View>
      <View style={styles.details}>
        <View style={styles.row}>
          <Text style={styles.label}>{t("swarm.taskList.linkedWork")}</Text>
          <Text style={styles.work} numberOfLines={1}>
            {workName}
          </Text>
        </View>
        <View style={styles.row}>
          <Text style={styles.label}>{t("swarm.taskList.executionDevices")}</Text>
          {devices.slice(0, SHOWN_DEVICES).map((accid, i) => (
            <View key={i} style={styles.chip}>
              <Text style={styles.chipText} numberOfLines={1}>
                {accid}
              </Text>
            </View>
          ))}
          {hasDevices ? (
            <Touchable role="link" hitSlop={8} onPress={() => setDialog("devices")}>
              <Text style={styles.viewAll}>{t("swarm.common.viewAll", { count: devices.length })}</Text>
            </Touchable>
          ) : (
            <Text style={styles.label}>–</Text>
          )}
        </View>
        <View style={styles.row}>
          <Text style={styles.label}>{t("swarm.taskList.updatedAt")}</Text>
          <Text style={styles.time}>{formatDateTime(updatedAt, { timeZone })}</Text>
        </View>
      </View>
      <Touchable
        style={[styles.action, hasDevices ? styles.execute : styles.add]}
        onPress={() => router.push(linkTo("/(swarm)/executeDevice", { taskId: id }))}
      >
        <Icon of={hasDevices ? Play : Plus} size={24} />
        <Text style={styles.actionText}>
          {t(hasDevices ? "swarm.common.executeTask" : "swarm.taskList.addDeviceToExecute")}
        </Text>
      </Touchable>
      {dialog === "edit" && <SwarmTaskModal task={task} onClose={close} />}
      {dialog === "devices" && <ExecutionDeviceModal devices={devices} onClose={close} />}
      {confirmDialog}
    </Panel>
  );
}

const useStyles = designStyles({
  card: { height: 196, borderRadius: 20 },
  picture: at(0, 0, 240, 196),
  name: {
    ...at(200, 20, 950, 32),
    fontSize: 22,
    lineHeight: 32,
    fontWeight: "600",
    color: colors.text,
  },
  more: { position: "absolute", right: 24, top: 22 },
  // Leaves space for the button at the right.
  details: { position: "absolute", left: 200, top: 64, width: 760, gap: 8 },
  row: { ...inRow, height: 32, gap: 8 },
  label: { flexShrink: 0, width: 168, fontSize: 18, lineHeight: 26, color: colors.muted },
  work: { flexShrink: 1, fontSize: 18, lineHeight: 26, fontWeight: "500", color: colors.text },
  time: { fontSize: 18, lineHeight: 26, color: colors.text },
  chip: {
    flexShrink: 1,
    height: 30,
    justifyContent: "center",
    paddingHorizontal: 10,
    borderWidth: 1,
    borderRadius: 6,
    borderColor: colors.line,
    backgroundColor: colors.field,
  },
  chipText: { fontSize: 15, lineHeight: 24, fontVariant: ["tabular-nums"], color: colors.text },
  viewAll: { marginLeft: 8, fontSize: 16, lineHeight: 24, fontWeight: "500", color: colors.warm },
  action: {
    ...inRow,
    position: "absolute",
    right: 24,
    bottom: 24,
    height: 60,
    minWidth: 234,
    justifyContent: "center",
    gap: 12,
    paddingHorizontal: 24,
    borderWidth: 1,
    borderRadius: 12,
  },
  execute: { borderColor: colors.edge, backgroundColor: colors.control },
  add: { borderColor: colors.muted },
  actionText: { fontSize: 20, lineHeight: 28, fontWeight: "500", color: colors.text },
});
