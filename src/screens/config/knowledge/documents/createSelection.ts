import { createStore } from "zustand/vanilla";

import { createSerialQueue } from "@/platform/createSerialQueue";

import { isUnanswered } from "../../parts/awaitChange";
import { type EnabledKnowledge, getEnabledKnowledgeDocuments, setEnabledKnowledgeDocuments } from "../knowledgeApi";

export const MAX_ENABLED = 5;

type Change = {
  documentId: string;
  isEnabled: boolean;
  datasetId: string;
  /** The ids of all documents in its group. */
  siblings: string[];
};
type Outcome = "done" | "refused" | "tooMany" | "unknown";
type State = {
  state: "loading" | "ready" | "failed";
  /** The selection that the service has last confirmed. */
  enabled?: EnabledKnowledge;
  /** The changes that are not finished yet. */
  changes: Change[];
};

/**
 * The service only accepts a whole selection. One that was read before another change, or sent without it, would undo
 * that change. So reads and changes run one after another, even those of a page that the user has left.
 */
const inTurn = createSerialQueue();

/** The documents that a robot uses. */
export function createSelection(robot: string) {
  const store = createStore<State>(() => ({ state: "loading", changes: [] }));
  const { getState, setState } = store;

  /** The service may still list these documents as enabled. */
  const deleted = new Set<string>();

  async function readEnabled(): Promise<EnabledKnowledge> {
    const { datasetIds, documentIds } = await getEnabledKnowledgeDocuments(robot);
    return { datasetIds, documentIds: documentIds.filter((id) => !deleted.has(id)) };
  }
  async function look() {
    try {
      setState({ state: "ready", enabled: await readEnabled() });
    } catch (error) {
      console.warn("[config] the documents in use cannot be read", error);
      setState({ state: "failed", enabled: undefined });
    }
  }

  async function post(change: Change): Promise<Outcome> {
    // Read right before it is changed, to keep what another tablet has changed meanwhile.
    const enabled = await readEnabled().catch(() => undefined);
    if (!enabled) return "refused";
    setState({ enabled });
    const next = apply(enabled, change);
    if (isTooMuch(next, change)) return "tooMany";
    try {
      await setEnabledKnowledgeDocuments(robot, next);
      setState({ enabled: next });
      return "done";
    } catch (error) {
      if (!isUnanswered(error)) return "refused";
    }
    await look();
    const now = getState().enabled?.documentIds.includes(change.documentId);
    if (now === undefined) return "unknown";
    return now === change.isEnabled ? "done" : "refused";
  }

  return {
    store,
    read() {
      setState({ state: "loading" });
      return inTurn(look);
    },
    /**
     * Call this for a deleted document. The service removes it from the selection by itself, and must not receive it
     * again.
     */
    forget: (documentId: string) =>
      inTurn(async () => {
        deleted.add(documentId);
        const { enabled } = getState();
        if (!enabled) return;
        setState({ enabled: { ...enabled, documentIds: enabled.documentIds.filter((id) => id !== documentId) } });
      }),
    /** Does nothing while the selection is unknown, or while the same document is already being changed. */
    async change(change: Change): Promise<Outcome | undefined> {
      const { state, enabled, changes } = getState();
      if (state !== "ready" || !enabled || changes.some(({ documentId }) => documentId === change.documentId)) return;
      if (isTooMuch([...changes, change].reduce(apply, enabled), change)) return "tooMany";
      setState({ changes: [...changes, change] });
      const outcome = await inTurn(() => post(change));
      setState({ changes: getState().changes.filter((other) => other !== change) });
      return outcome;
    },
  };
}

const isTooMuch = ({ documentIds }: EnabledKnowledge, { isEnabled }: Change) =>
  isEnabled && documentIds.length > MAX_ENABLED;

function apply(enabled: EnabledKnowledge, { documentId, isEnabled, datasetId, siblings }: Change): EnabledKnowledge {
  if (isEnabled) {
    return {
      documentIds: including(enabled.documentIds, documentId),
      datasetIds: including(enabled.datasetIds, datasetId),
    };
  }
  const documentIds = enabled.documentIds.filter((id) => id !== documentId);
  const isGroupUsed = siblings.some((id) => documentIds.includes(id));
  return {
    documentIds,
    datasetIds: isGroupUsed ? enabled.datasetIds : enabled.datasetIds.filter((id) => id !== datasetId),
  };
}

const including = (ids: string[], id: string) => (ids.includes(id) ? ids : [...ids, id]);
