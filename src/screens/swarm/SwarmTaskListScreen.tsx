import Plus from "lucide-react-native/icons/plus";
import { useState } from "react";
import { FlatList, View } from "react-native";
import { useSafeAreaInsets } from "react-native-safe-area-context";

import { at, designStyles } from "@/core/design/designStyles";
import { ConfirmDialog } from "@/core/overlays/ConfirmDialog";
import { toastApi } from "@/core/overlays/toastApi";
import { MainButton } from "@/core/views/controls/MainButton";
import { SearchBox } from "@/core/views/controls/SearchBox";
import { FADE, FadedList } from "@/core/views/FadedList";
import { Screen } from "@/core/views/Screen";
import { EmptyState } from "@/core/views/waiting/EmptyState";
import { useTranslation } from "@/texts";

import { ExecutionDeviceModal } from "./tasks/ExecutionDeviceModal";
import { SwarmTaskModal } from "./tasks/SwarmTaskModal";
import { TaskItem } from "./tasks/TaskItem";
import { TaskListBanner } from "./tasks/TaskListBanner";
import { type SwarmTask, useSwarmTaskStore, withTasks } from "./tasks/useSwarmTaskStore";
import { useFleetExit } from "./useFleetExit";

/** A dialog with the task that it is about; a new task has none yet. */
type Dialog = { name: "edit" | "devices" | "delete"; task: SwarmTask } | { name: "add" | "exit"; task?: undefined };

/** All tasks of the fleet, and the way out, which releases the robots. */
export const SwarmTaskListScreen = withTasks(function TaskList() {
  const styles = useStyles();
  const { t } = useTranslation();
  const { bottom, left, right } = useSafeAreaInsets();
  const { tasks, deleteTask } = useSwarmTaskStore();
  const [search, setSearch] = useState("");
  const [dialog, setDialog] = useState<Dialog>();
  const exit = useFleetExit();
  const shown = tasks.filter(({ name }) => name.includes(search.trim()));
  const close = () => setDialog(undefined);
  const confirmDelete = () => {
    if (dialog?.task && deleteTask(dialog.task.id)) toastApi.success(t("swarm.taskList.deleteSuccess"));
    close();
  };
  const confirmExit = () => {
    close();
    exit();
  };

  return (
    <Screen title={t("swarm.common.title")} onBack={() => setDialog({ name: "exit" })}>
      <View style={[styles.content, { bottom, left, right }]}>
        <SearchBox
          style={styles.search}
          placeholder={t("swarm.taskList.searchPlaceholder")}
          value={search}
          onChangeText={setSearch}
        />
        <MainButton
          style={styles.create}
          icon={Plus}
          label={t("swarm.common.createNewTask")}
          onPress={() => setDialog({ name: "add" })}
        />
        <TaskListBanner />
        {shown.length === 0 ? (
          <EmptyState style={styles.empty} title={t("swarm.taskList.empty")} />
        ) : (
          <FadedList style={styles.list}>
            <FlatList
              contentContainerStyle={styles.rows}
              showsVerticalScrollIndicator={false}
              data={shown}
              keyExtractor={({ id }) => id}
              renderItem={({ item: task }) => <TaskItem item={task} onOpen={(name) => setDialog({ name, task })} />}
            />
          </FadedList>
        )}
      </View>
      {(dialog?.name === "add" || dialog?.name === "edit") && <SwarmTaskModal task={dialog.task} onClose={close} />}
      {dialog?.name === "devices" && <ExecutionDeviceModal devices={dialog.task.devices} onClose={close} />}
      <ConfirmDialog
        isOpen={dialog?.name === "delete"}
        content={t("swarm.taskList.deleteContent")}
        confirmText={t("common.confirm")}
        onCancel={close}
        onConfirm={confirmDelete}
      />
      <ConfirmDialog
        isOpen={dialog?.name === "exit"}
        width={520}
        height={380}
        content={t("swarm.taskList.exitContent")}
        confirmText={t("swarm.taskList.exit")}
        onCancel={close}
        onConfirm={confirmExit}
      />
    </Screen>
  );
});

const useStyles = designStyles({
  content: { position: "absolute", top: 0 },
  search: at(646, 18, 360, 60),
  create: { ...at(1022, 18, 234, 60), paddingHorizontal: 16, borderRadius: 12 },
  list: { position: "absolute", left: 24, right: 24, top: 208, bottom: 0 },
  rows: { gap: 16, paddingBottom: FADE },
  empty: { marginTop: 208, backgroundColor: "transparent" },
});
