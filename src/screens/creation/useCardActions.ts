import { router } from "expo-router";
import { useState } from "react";

import { useFlow } from "@/core/flow";
import { linkTo } from "@/core/linkTo";
import { toastApi } from "@/core/overlays/toastApi";
import { useConfirm } from "@/core/overlays/useConfirm";
import { robotApi } from "@/robot-link";
import { mayEnable } from "@/screens/smart-task/robot/askBeforeRun";
import { smartTaskApi } from "@/screens/smart-task/robot/smartTaskApi";
import { showTaskError } from "@/screens/smart-task/robot/taskErrors";
import { i18n } from "@/texts";

import { deleteRow } from "./deleteRow";
import type { LibraryRow } from "./lists/rows";
import type { Libraries } from "./lists/useLibraries";

export type RowAction = "preview" | "run" | "edit" | "view" | "switch" | "ask" | "delete";

type Opened = { about: "preview" | "ask" | "delete"; row: LibraryRow };

/** What the buttons and menus on the cards do. */
export function useCardActions({ works, tasks }: Libraries) {
  const [opened, setOpened] = useState<Opened>();
  const close = () => setOpened(undefined);
  const { confirm, confirmDialog } = useConfirm();

  const deletion = useFlow(async (step, row: LibraryRow) => {
    step.atEnd(close);
    try {
      await step(deleteRow(step, row));
    } catch (error) {
      return showTaskError(error, "common.deleteFailed");
    }
    toastApi.success(i18n.t("common.deleteSuccess"));
    if (row.kind === "task") tasks.drop(row.name);
    else works.drop(({ key }) => key === row.key);
    (row.kind === "task" ? tasks : works).reload();
  });

  const switching = useFlow(async (step, { name, isOn = false }: LibraryRow) => {
    if (!isOn && !(await step(mayEnable(confirm, name)))) return;
    try {
      await step(smartTaskApi(robotApi.boundTo(step)).setSmartTaskActive(name, !isOn));
    } catch (error) {
      return showTaskError(error, isOn ? "creation.closeFailed" : "creation.openFailed");
    }
    toastApi.success(i18n.t(isOn ? "common.taskClosed" : "common.taskOpened"));
    tasks.reload();
  });

  function act(row: LibraryRow, action: RowAction) {
    if (action === "switch") return switching.run(row);
    if (action === "preview" || action === "ask" || action === "delete") return setOpened({ about: action, row });
    router.push(screenOf(row, action));
  }

  return { act, opened, confirmDialog, close, remove: deletion.run, isDeleting: deletion.isRunning };
}

function screenOf({ kind, name }: LibraryRow, action: "run" | "edit" | "view") {
  // The console asks the user before the robot moves.
  if (action === "run")
    return linkTo("/(console)", kind === "task" ? { tab: kind, href: name } : { tab: "dance", source: kind, id: name });
  if (kind !== "task") return linkTo("/(creation)/choreograph", { danceName: name });
  return linkTo("/(creation)/SmartTask", { href: name, title: name, mode: action === "edit" ? action : undefined });
}
