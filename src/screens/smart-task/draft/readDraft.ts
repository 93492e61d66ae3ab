import { isRecord, plainText, recordsOf, textsOf } from "@/core/fromOutside";

import { manualConfigIn, timedConfigIn } from "../model/triggers";
import { type ActionCard, type Branch, type TriggerCard, type WorkflowData } from "../model/workflow";
import { nextIdAfter } from "./nextIdAfter";
import type { Draft } from "./useWorkflowStore";

const cardOf = ({ id, type, title, details, iconBg }: Record<string, unknown>) => ({
  id: plainText(id),
  type: plainText(type),
  title: plainText(title),
  details: textsOf(details),
  iconBg: plainText(iconBg),
});

const actionOf = (card: Record<string, unknown>): ActionCard => ({
  ...cardOf(card),
  ...(isRecord(card.params) && { params: card.params }),
  ...(isRecord(card.origin) && { origin: { key: plainText(card.origin.key), accid: plainText(card.origin.accid) } }),
});

const branchOf = ({ id, label, triggerDetails, actions }: Record<string, unknown>): Branch => ({
  id: plainText(id),
  label: plainText(label),
  triggerDetails: textsOf(triggerDetails),
  actions: recordsOf(actions).map(actionOf),
});

/** By branch. */
const configsOf = (configs: unknown, read: (config: Record<string, unknown>) => object) =>
  Object.fromEntries(
    Object.entries(isRecord(configs) ? configs : {}).flatMap(([id, config]) =>
      isRecord(config) ? [[id, read(config)]] : [],
    ),
  );

/** A draft of any version of the app, as far as it can be read; without a task, none at all. */
export function readDraft(stored: Record<string, unknown>): Partial<Draft & { aside?: Draft }> {
  const { workflow, branchTimedConfigs, branchManualConfigs, nextId, aside } = stored;
  if (!isRecord(workflow)) return {};
  const { id, name, trigger, branches } = workflow;
  const read: WorkflowData = {
    id: plainText(id),
    name: plainText(name),
    trigger: isRecord(trigger) ? ({ ...cardOf(trigger), type: "trigger" } satisfies TriggerCard) : null,
    branches: recordsOf(branches).map(branchOf),
  };
  return {
    workflow: read,
    branchTimedConfigs: configsOf(branchTimedConfigs, timedConfigIn),
    branchManualConfigs: configsOf(branchManualConfigs, manualConfigIn),
    nextId: Math.max(nextIdAfter(read), typeof nextId === "number" ? nextId : 0),
    ...(isRecord(aside) && isRecord(aside.workflow) && { aside: readDraft(aside) }),
  } as Draft;
}
