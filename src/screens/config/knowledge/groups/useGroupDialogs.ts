import { useState } from "react";

import { useFlow } from "@/core/flow";
import { toastApi } from "@/core/overlays/toastApi";
import { i18n } from "@/texts";

import { showError, waitForChange } from "../../parts/waitForChange";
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

/** Only one dialog is open at a time: the list closes while one of its groups is renamed or deleted. */
type OpenDialog = { is: "create" | "list" } | { is: "rename" | "delete"; group: KnowledgeGroup };

type Change = "create" | "rename" | "delete";
/** What is known about the result: the group, or only whether the change was made. */
type Done = { id: string } | boolean | void;

const failures = {
  create: "config.knowledge.errors.groupCreateFailed",
  rename: undefined,
  delete: "config.knowledge.errors.groupDeleteFailed",
} as const;

/** Creates, renames and deletes the groups of a robot's documents. */
export function useGroupDialogs(robot: string, groups: Groups, onDeleted: () => unknown) {
  const [open, setOpen] = useState<OpenDialog>();
  const [asked, setAsked] = useState("");

  const asking = useFlow(async (step, group: KnowledgeGroup) => {
    setAsked(group.id);
    // Counts the documents again, since the dialog says how many will be deleted with the group.
    const files = getKnowledgeFiles(robot, group.id, { silent: true });
    const documentCount = await step(files.then(({ length }) => length).catch(() => group.documentCount));
    setOpen({ is: "delete", group: { ...group, documentCount } });
  });
  function show(dialog?: OpenDialog) {
    // The number of documents may still be loading. When it arrives, it must not open the delete dialog any more.
    asking.stop();
    setOpen(dialog);
  }

  /** Tells the user about a change as soon as the list shows it. The dialogs can be used again meanwhile. */
  const showing = useFlow(async (step, change: Change, created?: string) => {
    const [first] = await step(groups.load());
    const picked = change === "delete" ? first?.id : created;
    if (picked) groups.choose(picked);
    toastApi.success(i18n.t(`config.knowledge.groups.${change}Success`));
  });

  /** `find` looks for the change in the current groups, in case the answer to `work` is lost. */
  const changing = useFlow(
    async (step, change: Change, work: Promise<Done>, find: (now: KnowledgeDataset[]) => Done) => {
      try {
        const done = await step(waitForChange(work, () => getKnowledgeDatasets(robot).then(find)));
        setOpen(change === "rename" ? { is: "list" } : undefined);
        if (change === "delete") onDeleted();
        showing.run(change, change === "create" && typeof done === "object" ? done.id : undefined);
      } catch (error) {
        showError(error, failures[change]);
      }
    },
  );

  const isBusy = changing.isRunning;
  return {
    open,
    isBusy,
    /** The group that is about to be deleted, while its documents are being counted. */
    askedAbout: asking.isRunning ? asked : undefined,
    startCreating: () => show({ is: "create" }),
    showList: () => show({ is: "list" }),
    startRenaming: (group: KnowledgeGroup) => show({ is: "rename", group }),
    askToDelete: asking.run,
    /** Does nothing while a change is being sent. */
    leave: () => isBusy || show(open && "group" in open ? { is: "list" } : undefined),
    save(name: string) {
      const renamed = open?.is === "rename" ? open.group : undefined;
      if (isBusy || !isFree(name, groups.all, renamed)) return;
      const isSaved = (dataset: KnowledgeDataset) => dataset.name === name && (!renamed || dataset.id === renamed.id);
      const work = renamed ? renameKnowledgeDataset(robot, renamed.id, name) : createKnowledgeDataset(robot, name);
      changing.run(renamed ? "rename" : "create", work, (now) => now.find(isSaved));
    },
    confirmDelete() {
      if (open?.is !== "delete" || isBusy) return;
      const { id } = open.group;
      changing.run("delete", deleteKnowledgeDataset(robot, id), (now) => now.every((dataset) => dataset.id !== id));
    },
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
