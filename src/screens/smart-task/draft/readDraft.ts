import { isRecord, recordsOf, textsOf } from "@/core/fromOutside";

import { type ActionCard, type Branch, type TriggerCard } from "../model/workflow";
import type { Draft } from "./useWorkflowStore";

const textIn = (value: unknown) => (typeof value === "string" ? value : "");

const cardOf = ({ id, type, title, details, iconBg }: Record<string, unknown>) => ({
  id: textIn(id),
  type: textIn(type),
  title: textIn(title),
  details: textsOf(details),
  iconBg: textIn(iconBg),
});

const actionOf = (card: Record<string, unknown>): ActionCard => ({
  ...cardOf(card),
  ...(isRecord(card.params) && { params: card.params }),
});

const branchOf = ({ id, label, triggerDetails, actions }: Record<string, unknown>): Branch => ({
  id: textIn(id),
  label: textIn(label),
  triggerDetails: textsOf(triggerDetails),
  actions: recordsOf(actions).map(actionOf),
});

/** A draft of any version of the app, as far as it can be read; without a task, none at all. */
export function readDraft({ workflow, branchTimedConfigs, branchManualConfigs, nextId }: Record<string, unknown>) {
  if (!isRecord(workflow)) return {};
  const { id, name, trigger, branches } = workflow;
  return {
    workflow: {
      id: textIn(id),
      name: textIn(name),
      trigger: isRecord(trigger) ? ({ ...cardOf(trigger), type: "trigger" } satisfies TriggerCard) : null,
      branches: recordsOf(branches).map(branchOf),
    },
    branchTimedConfigs: isRecord(branchTimedConfigs) ? branchTimedConfigs : {},
    branchManualConfigs: isRecord(branchManualConfigs) ? branchManualConfigs : {},
    ...(typeof nextId === "number" && { nextId }),
  } as Partial<Draft>;
}
