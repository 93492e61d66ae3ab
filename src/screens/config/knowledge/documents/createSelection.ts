import { createStore } from "zustand/vanilla";

import { createSerialQueue } from "@/platform/createSerialQueue";

import { isUnanswered } from "../../parts/waitForChange";
import {
  type EnabledKnowledge,
  getEnabledKnowledgeDocuments,
  getKnowledgeFiles,
  setEnabledKnowledgeDocuments,
} from "../knowledgeApi";

export const MAX_ENABLED = 5;

type Change = { documentId: string; isEnabled: boolean; datasetId: string };
type Outcome = "done" | "refused" | "tooMany" | "unknown";
type State = {
  state: "loading" | "ready" | "failed";
  /** The selection that the service has last confirmed. */
  enabled?: EnabledKnowledge;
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
    // Read right before the change, to keep what another tablet has changed meanwhile. That tablet may also have
    // deleted the document: once enabled, it would count towards the limit, but nobody could disable it.
    const inGroup = getKnowledgeFiles(robot, change.datasetId);
    const [enabled, files = []] = await Promise.all([readEnabled(), inGroup]).catch(() => []);
    if (!enabled || files.every(({ id }) => id !== change.documentId)) return "refused";
    setState({ enabled });
    const documentIds = apply(enabled.documentIds, change);
    if (isTooMuch(documentIds, change)) return "tooMany";
    const isGroupUsed = files.some(({ id }) => documentIds.includes(id));
    const otherGroups = enabled.datasetIds.filter((id) => id !== change.datasetId);
    const next = { documentIds, datasetIds: isGroupUsed ? [...otherGroups, change.datasetId] : otherGroups };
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
      if (isTooMuch([...changes, change].reduce(apply, enabled.documentIds), change)) return "tooMany";
      setState({ changes: [...changes, change] });
      const outcome = await inTurn(() => post(change));
      setState({ changes: getState().changes.filter((other) => other !== change) });
      return outcome;
    },
  };
}

const isTooMuch = (documentIds: string[], { isEnabled }: Change) => isEnabled && documentIds.length > MAX_ENABLED;

function apply(documentIds: string[], { isEnabled, documentId }: Change) {
  const others = documentIds.filter((id) => id !== documentId);
  return isEnabled ? [...others, documentId] : others;
}
