import { type ActionKind, isActionKind, type Settings } from "../model/actions";
import { type MaterialSelection, materialActionToSelection } from "../model/materials";
import { kindOfTitle, type TriggerKind } from "../model/triggers";
import type { ActionCard, WorkflowData } from "../model/workflow";

/** Where an action goes: in the place of another, before the one at `index`, or at the end of its branch. */
export type Place = { branchId: string; actionId?: string; index?: number };

type Draft = { [Kind in ActionKind]: { kind: Kind; settings?: Settings[Kind] } }[ActionKind];

export type ActionDrawerState =
  /** With the settings so far, in case the action stays what it is. */
  { kind: "actions"; place: Place; from?: Draft; material?: MaterialSelection } | (Draft & { place: Place });

export type TriggerDrawerState =
  | { kind: "trigger"; selected?: TriggerKind }
  /** Of one branch, or of all. */
  | { kind: "manual" | "timed"; branchId?: string };

/** What lies beside the canvas. Its settings are not saved yet. */
export type OpenDrawer = TriggerDrawerState | ActionDrawerState;

export const drawerOfTrigger = ({ trigger }: WorkflowData): OpenDrawer => ({
  kind: "trigger",
  selected: trigger ? kindOfTitle(trigger.title) : undefined,
});

export function drawerOfBranch({ trigger }: WorkflowData, branchId: string): OpenDrawer {
  const kind = trigger && kindOfTitle(trigger.title);
  return kind === "manual" || kind === "timed" ? { kind, branchId } : { kind: "actions", place: { branchId } };
}

export function drawerOfAction(action: ActionCard, branchId: string): OpenDrawer | undefined {
  const place = { branchId, actionId: action.id };
  if (isActionKind(action.type)) return { kind: action.type, place };
  const material = materialActionToSelection(action);
  return material && { kind: "actions", place, material };
}

/** The card that the drawer is about. */
export function selectedBy(drawer: OpenDrawer | undefined, { trigger }: WorkflowData) {
  if (!drawer) return undefined;
  if ("place" in drawer) return drawer.place.actionId;
  return ("branchId" in drawer && drawer.branchId) || (trigger?.id ?? "");
}
