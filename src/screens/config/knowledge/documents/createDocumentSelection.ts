import { createStore } from "zustand/vanilla";

import { toastApi } from "@/core/overlays/toastApi";
import { createSerialQueue } from "@/platform/createSerialQueue";
import { i18n } from "@/texts";

import { type EnabledKnowledge, getEnabledKnowledgeDocuments, setEnabledKnowledgeDocuments } from "../knowledgeApi";

export const MAX_ENABLED_DOCUMENTS = 5;

type Change = {
  documentId: string;
  isEnabled: boolean;
  datasetId: string;
  /** The ids of all documents in the same group. */
  siblings: string[];
};
type State = {
  state: "loading" | "ready" | "failed";
  /** The selection that the service has confirmed. */
  enabled: EnabledKnowledge;
  /** The ids of the documents that are being enabled or disabled. */
  changing: string[];
};

/** Reads and changes which documents a robot uses. */
export function createDocumentSelection(robot: string) {
  const store = createStore<State>(() => ({
    state: "loading",
    enabled: { datasetIds: [], documentIds: [] },
    changing: [],
  }));
  const { getState, setState } = store;
  /** Each change sends the whole selection, so it has to wait for the result of the previous change. */
  const inTurn = createSerialQueue();

  async function send(change: Change) {
    const { enabled } = getState();
    if (change.isEnabled && enabled.documentIds.length >= MAX_ENABLED_DOCUMENTS)
      return toastApi.error(i18n.t("config.knowledge.validation.enableLimit", { count: MAX_ENABLED_DOCUMENTS }));
    const next = apply(enabled, change);
    try {
      await setEnabledKnowledgeDocuments(robot, next);
      setState({ enabled: next });
    } catch (error) {
      console.warn("[config] the documents in use were not changed", error);
      toastApi.error(i18n.t("common.operationFailed"));
    }
  }

  return {
    store,
    async read() {
      setState({ state: "loading" });
      try {
        setState({ state: "ready", enabled: await getEnabledKnowledgeDocuments(robot) });
      } catch (error) {
        console.warn("[config] the documents in use cannot be read", error);
        setState({ state: "failed" });
      }
    },
    /** Call this for a deleted document. The service removes it from the selection by itself. */
    forget: (documentId: string) =>
      setState(({ enabled }) => ({
        enabled: { ...enabled, documentIds: enabled.documentIds.filter((id) => id !== documentId) },
      })),
    async change(change: Change) {
      setState(({ changing }) => ({ changing: [...changing, change.documentId] }));
      await inTurn(() => send(change));
      setState(({ changing }) => ({ changing: changing.filter((id) => id !== change.documentId) }));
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
