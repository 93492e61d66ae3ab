import { useState } from "react";
import { useStore } from "zustand";

import { useFlow } from "@/core/flow";
import { toastApi } from "@/core/overlays/toastApi";
import { useFlows } from "@/core/useFlows";
import { useWhile } from "@/core/useWhile";

import { createDocumentSelection, MAX_ENABLED_DOCUMENTS } from "./documents/createDocumentSelection";
import { type KnowledgeDocumentStatus, resolveDocumentStatus } from "./documents/documentRules";
import { useDocuments } from "./documents/useDocuments";
import { useGroups } from "./groups/useGroups";
import { deleteKnowledgeFile, type KnowledgeFile } from "./knowledgeApi";

export type KnowledgeDocument = Omit<KnowledgeFile, "status"> & {
  status: KnowledgeDocumentStatus;
  isEnabled: boolean;
  /** Whether the document is being enabled or disabled. */
  isChanging: boolean;
};

/**
 * A robot's documents by group, and which of them the robot uses. `robot` never changes, since `ConfigScreen` mounts a
 * new panel for another robot.
 */
export function useKnowledge(robot: string) {
  const groups = useGroups(robot);
  const group = groups.chosen?.id ?? "";
  const { files, ...listing } = useDocuments(robot, group, groups.setCount);
  const [selection] = useState(() => createDocumentSelection(robot));
  const { enabled, changing, ...selected } = useStore(selection.store);

  const opening = useFlow(async (step) => {
    await step(groups.load());
    await step(selection.read());
  });
  useWhile(!!robot, opening);

  const documents = files.map((file): KnowledgeDocument => {
    const isEnabled = enabled.documentIds.includes(file.id);
    return {
      ...file,
      isEnabled,
      isChanging: changing.includes(file.id),
      status: resolveDocumentStatus(file.status, isEnabled),
    };
  });
  const states = [groups.state, listing.state, selected.state];

  function rereadDocuments() {
    listing.read();
    void groups.load();
  }
  const start = useFlows();
  return {
    groups,
    documents,
    /**
     * Combines the states of the groups, the documents and the selection. Without a robot, there is nothing to load.
     */
    state: robot ? ((["loading", "failed"] as const).find((state) => states.includes(state)) ?? "ready") : "ready",
    isLimitReached: enabled.documentIds.length >= MAX_ENABLED_DOCUMENTS,
    rereadDocuments,
    rereadSelection: selection.read,
    reload() {
      opening.run();
      listing.read();
    },
    setEnabled: (documentId: string, isEnabled: boolean) =>
      void selection.change({ documentId, isEnabled, datasetId: group, siblings: files.map(({ id }) => id) }),
    remove: (documentId: string) =>
      void start(async (step) => {
        try {
          await step(deleteKnowledgeFile(robot, group, documentId));
        } catch (error) {
          return toastApi.error((error as Error).message);
        }
        selection.forget(documentId);
        rereadDocuments();
      }),
  };
}

export type Knowledge = ReturnType<typeof useKnowledge>;
