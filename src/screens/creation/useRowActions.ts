import { router } from "expo-router";
import { useState } from "react";

import { linkTo } from "@/core/linkTo";
import { toastApi } from "@/core/overlays/toastApi";
import { useConfirm } from "@/core/overlays/useConfirm";
import { resolveRobotTypeFromAccid } from "@/core/robotTypes";
import { useFlows } from "@/core/useFlows";
import { robotApi, useRobotStore } from "@/robot-link";
import { mayEnable } from "@/screens/smart-task/robot/askBeforeRun";
import { smartTaskApi, showError } from "@/screens/smart-task/robot/smartTasks";
import { i18n } from "@/texts";

import { deleteRow } from "./deleteRow";
import type { Row } from "./lists/rows";
import type { Libraries } from "./lists/useLibraries";

export type RowAction = "preview" | "run" | "edit" | "view" | "switch" | "ask" | "delete";

/** An open dialog and its row. The lists may change behind it. */
type Opened = { about: "preview" | "ask" | "delete"; row: Row; owner: string };

/** The actions for works and tasks on their cards. */
export function useRowActions({ works, tasks }: Libraries) {
  const accid = useRobotStore(({ robot }) => robot.accid);
  /** A task belongs to one robot, and a work to all robots of its type. */
  const ownerOf = ({ kind }: Row) => (kind === "task" ? accid : resolveRobotTypeFromAccid(accid));
  const [opened, setOpened] = useState<Opened>();
  // A dialog about one robot's work must not affect another robot.
  if (opened && opened.owner !== ownerOf(opened.row)) setOpened(undefined);

  const begin = useFlows();
  const { confirm, confirmDialog } = useConfirm();
  const [deletingKeys, setDeletingKeys] = useState<string[]>([]);

  const remove = (row: Row) =>
    begin(async (step) => {
      setDeletingKeys((keys) => [...keys, row.key]);
      step.atEnd(() => {
        setDeletingKeys((keys) => keys.filter((key) => key !== row.key));
        setOpened((now) => (now === opened ? undefined : now));
      });
      try {
        await step(deleteRow(step, row));
      } catch (error) {
        // Perhaps only the answer was lost. The new list then shows that the work is gone.
        if (row.kind !== "task") void works.renew();
        return showError(error, "common.deleteFailed");
      }
      toastApi.success(i18n.t("common.deleteSuccess"));
      if (row.kind === "task") tasks.drop(row.name);
      else works.drop(({ key }) => key === row.key);
      (row.kind === "task" ? tasks : works).reload();
    });

  const switchTask = ({ name, isOn = false }: Row) =>
    begin(async (step) => {
      if (!isOn && !(await step(mayEnable(confirm, name)))) return;
      try {
        await step(smartTaskApi(robotApi.boundTo(step)).setSmartTaskActive(name, !isOn));
      } catch (error) {
        return showError(error, isOn ? "creation.closeFailed" : "creation.openFailed");
      }
      toastApi.success(i18n.t(isOn ? "common.taskClosed" : "common.taskOpened"));
      tasks.reload();
    });

  function act(row: Row, action: RowAction) {
    if (action === "switch") return void switchTask(row);
    if (action === "preview" || action === "ask" || action === "delete")
      return setOpened({ about: action, row, owner: ownerOf(row) });
    router.push(screenOf(row, action));
  }

  return {
    act,
    opened,
    confirmDialog,
    close: () => setOpened(undefined),
    remove,
    isDeleting: !!opened && deletingKeys.includes(opened.row.key),
  };
}

/** The screen for this action. */
function screenOf({ kind, name }: Row, action: "run" | "edit" | "view") {
  // The console asks the user before the robot moves.
  if (action === "run")
    return linkTo("/(console)", kind === "task" ? { tab: kind, href: name } : { tab: "dance", source: kind, id: name });
  if (kind !== "task") return linkTo("/(creation)/choreograph", { danceName: name });
  return linkTo("/(creation)/SmartTask", { href: name, title: name, mode: action === "edit" ? action : undefined });
}
