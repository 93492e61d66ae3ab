import { useState } from "react";

import { useTranslation } from "@/texts";

import {
  DEFAULT_DATASET_NAME,
  getKnowledgeDatasets,
  type KnowledgeDataset,
  resolveRobotKnowledgeContext,
} from "../knowledgeApi";

export type KnowledgeGroup = KnowledgeDataset & {
  /** Every robot has a default group. It cannot be renamed or deleted, and accepts no uploads. */
  isDefault: boolean;
};
export type KnowledgeGroups = ReturnType<typeof useGroups>;

/** The groups of a robot's documents, starting with the default one, and the selected group. */
export function useGroups(robot: string) {
  const { t } = useTranslation();
  const [datasets, setDatasets] = useState<KnowledgeDataset[]>([]);
  const [state, setState] = useState<"loading" | "ready" | "failed">("loading");
  const [chosenId, choose] = useState("");

  const all = datasets.map((dataset): KnowledgeGroup => {
    const isDefault = isDefaultDataset(dataset);
    return { ...dataset, isDefault, name: isDefault ? t("config.knowledge.groups.defaultName") : dataset.name };
  });

  /** Returns the new list, or an empty one if it cannot be read. */
  async function load() {
    // The documents stay visible while the groups are reloaded.
    setState((before) => (before === "ready" ? before : "loading"));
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
    load,
    setCount: (id: string, documentCount: number) =>
      setDatasets((all) => all.map((dataset) => (dataset.id === id ? { ...dataset, documentCount } : dataset))),
  };
}

const isDefaultDataset = ({ name }: KnowledgeDataset) => name === DEFAULT_DATASET_NAME;

async function findDatasets(robot: string) {
  let found = await getKnowledgeDatasets(robot);
  if (found.length === 0) {
    // The service does not know this robot yet.
    await resolveRobotKnowledgeContext(robot);
    found = await getKnowledgeDatasets(robot);
  }
  return [...found.filter(isDefaultDataset), ...found.filter((dataset) => !isDefaultDataset(dataset))];
}
