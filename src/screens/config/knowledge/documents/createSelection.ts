import { createStore } from "zustand/vanilla";

import { createSerialQueue } from "@/platform/createSerialQueue";

import { waitForChange } from "../../parts/waitForChange";
import { type EnabledKnowledge, getEnabledKnowledgeDocuments, setEnabledKnowledgeDocuments } from "../knowledgeApi";

export const MAX_ENABLED = 5;

type Change = {
  documentId: string;
  isEnabled: boolean;
  datasetId: string;
  /** All documents of the same group. */
  siblings: string[];
};
type State = {
  state: "loading" | "ready" | "failed";
  /** The selection that the service has last confirmed. */
  enabled: EnabledKnowledge;
  /** The changes that are not finished yet. */
  changes: Change[];
};

/**
 * The service only accepts a whole selection. A selection that does not contain the latest change would undo it. So
 * reads and changes run one after another, even those of a page that the user has left.
 */
const inTurn = createSerialQueue();

/** The documents that a robot uses. */
export function createSelection(robot: string) {
  const store = createStore<State>(() => ({
    state: "loading",
    enabled: { datasetIds: [], documentIds: [] },
    changes: [],
  }));
  const { getState, setState } = store;

  async function look() {
    try {
      setState({ state: "ready", enabled: await getEnabledKnowledgeDocuments(robot) });
    } catch (error) {
      console.warn("[config] the documents in use cannot be read", error);
      setState({ state: "failed" });
    }
  }

  async function post(change: Change) {
    const { documentId, isEnabled } = change;
    const enabled = apply(getState().enabled, change);
    const isMade = async () =>
      (await getEnabledKnowledgeDocuments(robot)).documentIds.includes(documentId) === isEnabled;
    try {
      await waitForChange<unknown>(setEnabledKnowledgeDocuments(robot, enabled), isMade);
      setState({ enabled });
      return "done";
    } catch (error) {
      console.warn("[config] the documents in use were not changed", error);
      return "refused";
    }
  }

  return {
    store,
    read() {
      setState({ state: "loading" });
      return inTurn(look);
    },
    /** Call this for a deleted document. The service removes it from the selection by itself. */
    forget: (documentId: string) =>
      inTurn(async () => {
        const { enabled } = getState();
        setState({ enabled: { ...enabled, documentIds: enabled.documentIds.filter((id) => id !== documentId) } });
      }),
    /** Does nothing while the selection is unknown, or while the same document is already being changed. */
    async change(change: Change) {
      const { state, enabled, changes } = getState();
      if (state !== "ready" || changes.some(({ documentId }) => documentId === change.documentId)) return;
      const { documentIds } = [...changes, change].reduce(apply, enabled);
      if (change.isEnabled && documentIds.length > MAX_ENABLED) return "tooMany";
      setState({ changes: [...changes, change] });
      const outcome = await inTurn(() => post(change));
      setState({ changes: getState().changes.filter((other) => other !== change) });
      return outcome;
    },
  };
}

function apply(enabled: EnabledKnowledge, { documentId, isEnabled, datasetId, siblings }: Change): EnabledKnowledge {
  if (isEnabled) {
    return {
      documentIds: [...new Set([...enabled.documentIds, documentId])],
      datasetIds: [...new Set([...enabled.datasetIds, datasetId])],
    };
  }
  const documentIds = enabled.documentIds.filter((id) => id !== documentId);
  const isGroupUsed = siblings.some((id) => documentIds.includes(id));
  return { documentIds, datasetIds: enabled.datasetIds.filter((id) => isGroupUsed || id !== datasetId) };
}
