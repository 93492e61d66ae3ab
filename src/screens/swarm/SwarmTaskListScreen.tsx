import Plus from "lucide-react-native/icons/plus";
import { useState } from "react";

import { at, designStyles } from "@/core/design/designStyles";
import { useConfirm } from "@/core/overlays/useConfirm";
import { MainButton } from "@/core/views/controls/MainButton";
import { SearchBox } from "@/core/views/controls/SearchBox";
import { FadedRows } from "@/core/views/FadedRows";
import { Screen } from "@/core/views/Screen";
import { EmptyState } from "@/core/views/waiting/EmptyState";
import { useTranslation } from "@/texts";

import { SwarmTaskModal } from "./tasks/SwarmTaskModal";
import { TaskItem } from "./tasks/TaskItem";
import { TaskListBanner } from "./tasks/TaskListBanner";
import { useSwarmTaskStore, withTasks } from "./tasks/useSwarmTaskStore";
import { useLeaveFleet } from "./useLeaveFleet";

/** The list of tasks. When the user leaves this screen, all robots are disconnected. */
export const SwarmTaskListScreen = withTasks(function TaskList() {
  const styles = useStyles();
  const { t } = useTranslation();
  const tasks = useSwarmTaskStore((state) => state.tasks);
  const [search, setSearch] = useState("");
  const [isCreating, setIsCreating] = useState(false);
  const { confirm, confirmDialog } = useConfirm();
  const leave = useLeaveFleet();
  const shown = tasks.filter(({ name }) => name.includes(search.trim()));
  async function askToLeave() {
    const confirmText = t("swarm.taskList.exit");
    if (await confirm({ width: 520, height: 380, content: t("swarm.taskList.exitContent"), confirmText })) leave();
  }

  return (
    <Screen isInset title={t("common.rooms.multiMachine")} onBack={askToLeave}>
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
        onPress={() => setIsCreating(true)}
      />
      <TaskListBanner />
      {shown.length === 0 ? (
        <EmptyState style={styles.empty} title={t("swarm.taskList.empty")} />
      ) : (
        <FadedRows
          style={styles.list}
          contentContainerStyle={styles.rows}
          data={shown}
          keyExtractor={({ id }) => id}
          renderItem={({ item }) => <TaskItem task={item} />}
        />
      )}
      {isCreating && <SwarmTaskModal onClose={() => setIsCreating(false)} />}
      {confirmDialog}
    </Screen>
  );
});

const useStyles = designStyles({
  search: at(646, 18, 360, 60),
  create: { ...at(1022, 18, 234, 60), paddingHorizontal: 16, borderRadius: 12 },
  list: { position: "absolute", left: 24, right: 24, top: 208, bottom: 0 },
  rows: { gap: 16 },
  empty: { marginTop: 208, backgroundColor: "transparent" },
});
