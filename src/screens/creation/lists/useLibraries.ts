import { toastApi } from "@/core/overlays/toastApi";
import { useSavedTasks } from "@/screens/smart-task/robot/useSavedTasks";
import { i18n } from "@/texts";

import { taskRow } from "./rows";
import { useLibraryTabs } from "./useLibraryTabs";
import { useWorkRows } from "./useWorkRows";

const TASKS_FAILED = "creation.fetchSmartListFailed";

/** The user's works of one kind and the robot's smart tasks, with the tabs that select what is shown. */
export function useLibraries() {
  const tabs = useLibraryTabs();
  const works = useWorkRows(tabs.filter, tabs.tab === "dance");
  const tasks = useSavedTasks({
    isWanted: tabs.tab === "smart",
    onFailure(error) {
      console.warn("[creation]", error);
      toastApi.error(i18n.t(TASKS_FAILED));
    },
  });
  const taskRows = {
    ...tasks,
    rows: tasks.tasks?.map(taskRow) ?? [],
    hasFailed: !tasks.tasks,
    failure: TASKS_FAILED,
  } as const;
  return { tabs, works, tasks, shown: tabs.tab === "smart" ? taskRows : works };
}

export type Libraries = ReturnType<typeof useLibraries>;
