import { useState } from "react";

import { createSerialQueue } from "@/platform/createSerialQueue";
import { useTranslation } from "@/texts";

import {
  DEFAULT_DATASET_NAME,
  getKnowledgeDatasets,
  type KnowledgeDataset,
  resolveRobotKnowledgeContext,
} from "../knowledgeApi";

export type KnowledgeGroup = KnowledgeDataset & {
  /** Every robot has it; it can be neither renamed nor deleted, and takes no uploads. */
  isDefault: boolean;
};
export type Groups = ReturnType<typeof useGroups>;

/** The groups of a robot's documents, the default one first, and which of them is looked at. */
export function useGroups(robot: string) {
  const { t } = useTranslation();
  const [datasets, setDatasets] = useState<KnowledgeDataset[]>([]);
  const [state, setState] = useState<"loading" | "ready" | "failed">("loading");
  const [chosenId, choose] = useState("");
  /** So that the newest list is the last to arrive. */
  const [inTurn] = useState(createSerialQueue);

  const all = datasets.map((dataset): KnowledgeGroup => {
    const isDefault = isDefaultDataset(dataset);
    return { ...dataset, isDefault, name: isDefault ? t("config.knowledge.groups.defaultName") : dataset.name };
  });

  async function read() {
    setState("loading");
    try {
      const found = await findDatasets(robot);
      setDatasets(found);
      choose((id) => (found.some((dataset) => dataset.id === id) ? id : (found[0]?.id ?? "")));
      setState("ready");
      return found;
    } catch (error) {
      console.warn("[config] the groups cannot be read", error);
      setState("failed");
      return [];
    }
  }
  return {
    all,
    chosen: all.find(({ id }) => id === chosenId),
    choose,
    state,
    /** Gives the new list; an empty one when it cannot be had. */
    load: () => inTurn(read),
    setCount: (id: string, documentCount: number) =>
      setDatasets((last) => last.map((dataset) => (dataset.id === id ? { ...dataset, documentCount } : dataset))),
  };
}

const isDefaultDataset = ({ name }: KnowledgeDataset) => name === DEFAULT_DATASET_NAME;

async function findDatasets(robot: string) {
  let found = await getKnowledgeDatasets(robot);
  if (found.length === 0) {
    // The service has not met this robot yet.
    await resolveRobotKnowledgeContext(robot);
    found = await getKnowledgeDatasets(robot);
  }
  return [...found.filter(isDefaultDataset), ...found.filter((dataset) => !isDefaultDataset(dataset))];
}
