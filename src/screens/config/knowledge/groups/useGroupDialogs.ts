import { useState } from "react";

import { useFlow } from "@/core/flow";
import { toastApi } from "@/core/overlays/toastApi";
import { i18n, useTranslation } from "@/texts";

import {
  createKnowledgeDataset,
  DEFAULT_DATASET_NAME,
  deleteKnowledgeDataset,
  getKnowledgeFiles,
  renameKnowledgeDataset,
} from "../knowledgeApi";
import type { KnowledgeGroups, KnowledgeGroup } from "./useGroups";

/** Only one dialog is open at a time: the list of groups closes while one of them is renamed or deleted. */
type OpenDialog = { is: "create" | "list" } | { is: "rename" | "delete"; group: KnowledgeGroup };

/** Creates, renames and deletes the groups of a robot's documents. */
export function useGroupDialogs(robot: string, groups: KnowledgeGroups, onDeleted: () => unknown) {
  const { t } = useTranslation();
  const [open, setOpen] = useState<OpenDialog>();

  const creating = useFlow(async (step, name: string) => {
    let id: string;
    try {
      ({ id } = await step(createKnowledgeDataset(robot, name)));
    } catch {
      return toastApi.error(t("config.knowledge.errors.groupCreateFailed"));
    }
    setOpen(undefined);
    await step(groups.load());
    if (id) groups.choose(id);
    toastApi.success(t("config.knowledge.groups.createSuccess"));
  });

  const renaming = useFlow(async (step, { id }: KnowledgeGroup, name: string) => {
    try {
      await step(renameKnowledgeDataset(robot, id, name));
    } catch (error) {
      return toastApi.error((error as Error).message);
    }
    setOpen({ is: "list" });
    await step(groups.load());
    toastApi.success(t("config.knowledge.groups.renameSuccess"));
  });

  const asking = useFlow(async (step, group: KnowledgeGroup) => {
    // Counts the documents again, since the dialog says how many will be deleted with the group.
    const files = await step(getKnowledgeFiles(robot, group.id, { silent: true }).catch(() => undefined));
    setOpen({ is: "delete", group: { ...group, documentCount: files?.length ?? group.documentCount } });
  });
  const deleting = useFlow(async (step, { id }: KnowledgeGroup) => {
    try {
      await step(deleteKnowledgeDataset(robot, id));
    } catch {
      return toastApi.error(t("config.knowledge.errors.groupDeleteFailed"));
    }
    setOpen(undefined);
    onDeleted();
    const [first] = await step(groups.load());
    if (first) groups.choose(first.id);
    toastApi.success(t("config.knowledge.groups.deleteSuccess"));
  });

  return {
    open,
    isSaving: creating.isRunning || renaming.isRunning,
    isDeleting: deleting.isRunning,
    startCreating: () => setOpen({ is: "create" }),
    showList: () => setOpen({ is: "list" }),
    startRenaming(group: KnowledgeGroup) {
      asking.stop();
      setOpen({ is: "rename", group });
    },
    askToDelete: asking.run,
    leave() {
      asking.stop();
      setOpen(open && "group" in open ? { is: "list" } : undefined);
    },
    save(name: string) {
      const renamed = open?.is === "rename" ? open.group : undefined;
      if (!isFree(name, groups.all, renamed)) return;
      if (renamed) renaming.run(renamed, name);
      else creating.run(name);
    },
    confirmDelete: () => open?.is === "delete" && deleting.run(open.group),
  };
}

/** Whether a group may have this name. If not, the user is told why. */
function isFree(name: string, groups: KnowledgeGroup[], renamed?: KnowledgeGroup) {
  const problem = /\s/.test(name)
    ? "noSpace"
    : (name === DEFAULT_DATASET_NAME || groups.some((group) => group.name === name && group.id !== renamed?.id)) &&
      "duplicated";
  if (problem) toastApi.error(i18n.t(`config.knowledge.groups.validation.${problem}`));
  return !problem;
}
