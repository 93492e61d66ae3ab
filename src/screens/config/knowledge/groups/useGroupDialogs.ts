import { useState } from "react";

import { useFlow } from "@/core/flow";
import { toastApi } from "@/core/overlays/toastApi";
import { i18n } from "@/texts";

import { carryOut, tellFailure } from "../../parts/carryOut";
import {
  createKnowledgeDataset,
  DEFAULT_DATASET_NAME,
  deleteKnowledgeDataset,
  getKnowledgeDatasets,
  getKnowledgeFiles,
  type KnowledgeDataset,
  renameKnowledgeDataset,
} from "../knowledgeApi";
import type { Groups, KnowledgeGroup } from "./useGroups";

/** One at a time: the list steps aside for those that it leads to. */
type OpenDialog = { is: "create" | "list" } | { is: "rename" | "delete"; group: KnowledgeGroup };

type Change = "create" | "rename" | "delete";

/** Makes, renames and deletes the groups of a robot's documents. */
export function useGroupDialogs(robot: string, groups: Groups, onDeleted: () => unknown) {
  const [open, setOpen] = useState<OpenDialog>();
  const [asked, setAsked] = useState("");

  const asking = useFlow(async (step, group: KnowledgeGroup) => {
    setAsked(group.id);
    // How many documents would go with it may have changed since the list was read.
    const files = getKnowledgeFiles(robot, group.id, { silent: true });
    const documentCount = await step(files.then(({ length }) => length).catch(() => group.documentCount));
    setOpen({ is: "delete", group: { ...group, documentCount } });
  });
  function show(dialog?: OpenDialog) {
    // A count that comes late opens nothing any more.
    asking.stop();
    setOpen(dialog);
  }

  /** What was changed is told once it can be seen. Nobody has to wait for that: the dialogs are free again. */
  const showing = useFlow(async (step, change: Change, pick?: (found: KnowledgeDataset[]) => string | undefined) => {
    const found = await step(groups.load());
    const picked = pick?.(found);
    if (picked) groups.choose(picked);
    toastApi.success(i18n.t(`config.knowledge.groups.${change}Success`));
  });

  const creating = useFlow(async (step, name: string) => {
    try {
      const look = () => getKnowledgeDatasets(robot).then((now) => now.find((dataset) => dataset.name === name));
      const { id } = await step(carryOut<{ id: string }>(createKnowledgeDataset(robot, name), look));
      setOpen(undefined);
      showing.run("create", () => id);
    } catch (error) {
      tellFailure(error, "config.knowledge.errors.groupCreateFailed");
    }
  });

  const renaming = useFlow(async (step, { id }: KnowledgeGroup, name: string) => {
    try {
      const isRenamed = (dataset: KnowledgeDataset) => dataset.id === id && dataset.name === name;
      const look = () => getKnowledgeDatasets(robot).then((now) => now.some(isRenamed));
      await step(carryOut<unknown>(renameKnowledgeDataset(robot, id, name), look));
      setOpen({ is: "list" });
      showing.run("rename");
    } catch (error) {
      tellFailure(error);
    }
  });

  const deleting = useFlow(async (step, { id }: KnowledgeGroup) => {
    try {
      const look = () => getKnowledgeDatasets(robot).then((now) => now.every((dataset) => dataset.id !== id));
      await step(carryOut<unknown>(deleteKnowledgeDataset(robot, id), look));
      setOpen(undefined);
      onDeleted();
      showing.run("delete", ([first]) => first?.id);
    } catch (error) {
      tellFailure(error, "config.knowledge.errors.groupDeleteFailed");
    }
  });

  const isBusy = creating.isRunning || renaming.isRunning || deleting.isRunning;
  return {
    open,
    isBusy,
    /** The group whose documents are counted before the question about it. */
    askedAbout: asking.isRunning ? asked : undefined,
    startCreating: () => show({ is: "create" }),
    showList: () => show({ is: "list" }),
    startRenaming: (group: KnowledgeGroup) => show({ is: "rename", group }),
    askToDelete: asking.run,
    /** What has been sent is waited for. */
    leave: () => isBusy || show(open && "group" in open ? { is: "list" } : undefined),
    save(name: string) {
      const renamed = open?.is === "rename" ? open.group : undefined;
      if (isBusy || !isFree(name, groups.all, renamed)) return;
      if (renamed) renaming.run(renamed, name);
      else creating.run(name);
    },
    confirmDelete: () => open?.is === "delete" && !isBusy && deleting.run(open.group),
  };
}

/** Whether a group can be called so; if not, the user is told why. */
function isFree(name: string, groups: KnowledgeGroup[], renamed?: KnowledgeGroup) {
  const problem = /\s/.test(name)
    ? "noSpace"
    : (name === DEFAULT_DATASET_NAME || groups.some((group) => group.name === name && group.id !== renamed?.id)) &&
      "duplicated";
  if (problem) toastApi.error(i18n.t(`config.knowledge.groups.validation.${problem}`));
  return !problem;
}
