import { isRecord, plainText, recordsOf, stringsIn } from "@/core/fromOutside";

import { manualConfigIn, timedConfigIn } from "../model/triggers";
import { type ActionCard, type Branch, type TriggerCard, type WorkflowData } from "../model/workflow";
import { createDraft, type Draft } from "./createDraft";

const cardOf = ({ id, type, title, details, iconBg, params }: Record<string, unknown>): ActionCard => ({
  id: plainText(id),
  type: plainText(type),
  title: plainText(title),
  details: stringsIn(details),
  iconBg: plainText(iconBg),
  ...(isRecord(params) && { params }),
});

const branchOf = ({ id, label, triggerDetails, actions }: Record<string, unknown>): Branch => ({
  id: plainText(id),
  label: plainText(label),
  triggerDetails: stringsIn(triggerDetails),
  actions: recordsOf(actions).map(cardOf),
});

/** Reads the settings of each branch, by its id. */
const configsOf = <Config>(configs: unknown, read: (config: Record<string, unknown>) => Config) =>
  Object.fromEntries(
    Object.entries(isRecord(configs) ? configs : {}).flatMap(([id, config]) =>
      isRecord(config) ? [[id, read(config)]] : [],
    ),
  );

/** Reads the stored draft. Invalid parts are left out. */
export function readDraft(stored: Record<string, unknown>): Partial<Draft> {
  const { workflow, branchTimedConfigs, branchManualConfigs, nextId } = stored;
  if (!isRecord(workflow)) return {};
  const { id, name, trigger, branches } = workflow;
  const read: WorkflowData = {
    id: plainText(id),
    name: plainText(name),
    trigger: isRecord(trigger) ? ({ ...cardOf(trigger), type: "trigger" } satisfies TriggerCard) : null,
    branches: recordsOf(branches).map(branchOf),
  };
  const draft = createDraft(read, {
    branchTimedConfigs: configsOf(branchTimedConfigs, timedConfigIn),
    branchManualConfigs: configsOf(branchManualConfigs, manualConfigIn),
  });
  return { ...draft, nextId: Math.max(draft.nextId, typeof nextId === "number" ? nextId : 0) };
}
