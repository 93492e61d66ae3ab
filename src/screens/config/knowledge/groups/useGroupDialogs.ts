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
/** The group that there is now, if it is known. */
type Done = { id: string } | boolean | void;

const failures = {
  create: "config.knowledge.errors.groupCreateFailed",
  rename: undefined,
  delete: "config.knowledge.errors.groupDeleteFailed",
} as const;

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
  const showing = useFlow(async (step, change: Change, created?: string) => {
    const [first] = await step(groups.load());
    const picked = change === "delete" ? first?.id : created;
    if (picked) groups.choose(picked);
    toastApi.success(i18n.t(`config.knowledge.groups.${change}Success`));
  });

  /** `find` looks for what was done among the groups that there are by then. */
  const changing = useFlow(
    async (step, change: Change, work: Promise<Done>, find: (now: KnowledgeDataset[]) => Done) => {
      try {
        const done = await step(carryOut(work, () => getKnowledgeDatasets(robot).then(find)));
        setOpen(change === "rename" ? { is: "list" } : undefined);
        if (change === "delete") onDeleted();
        showing.run(change, change === "create" && typeof done === "object" ? done.id : undefined);
      } catch (error) {
        tellFailure(error, failures[change]);
      }
    },
  );

  const isBusy = changing.isRunning;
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

/** Whether a group can be called so; if not, the user is told why. */
function isFree(name: string, groups: KnowledgeGroup[], renamed?: KnowledgeGroup) {
  const problem = /\s/.test(name)
    ? "noSpace"
    : (name === DEFAULT_DATASET_NAME || groups.some((group) => group.name === name && group.id !== renamed?.id)) &&
      "duplicated";
  if (problem) toastApi.error(i18n.t(`config.knowledge.groups.validation.${problem}`));
  return !problem;
}
