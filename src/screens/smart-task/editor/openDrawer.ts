import { type ActionKind, isActionKind, isForeign, type Settings } from "../model/actions";
import { kindOfTitle, type TriggerSettings } from "../model/triggers";
import type { ActionCard, Place, WorkflowData } from "../model/workflow";

type Unsaved = { kind: ActionKind; settings?: Settings[ActionKind] };
export type ActionDrawerState =
  /** With the settings so far, in case the action stays what it is. */
  { kind: "actions"; place: Place; from?: Unsaved } | (Unsaved & { place: Place });

export type TriggerDrawerState =
  /** With the kind that was set up just now, saved or not. */
  | { kind: "trigger"; from?: keyof TriggerSettings }
  /** Of one branch, or of all. */
  | { kind: keyof TriggerSettings; branchId?: string };

/** What lies beside the canvas. Its settings are not saved yet. */
export type OpenDrawer = TriggerDrawerState | ActionDrawerState;

export function drawerOfBranch({ trigger }: WorkflowData, branchId: string): OpenDrawer {
  const kind = kindOfTitle(trigger?.title);
  return kind === "manual" || kind === "timed" ? { kind, branchId } : { kind: "actions", place: { branchId } };
}

export function drawerOfAction(card: ActionCard, branchId: string): OpenDrawer {
  const place = { branchId, actionId: card.id };
  return { kind: isActionKind(card.type) && !isForeign(card) ? card.type : "actions", place };
}

/** The card that the drawer is about. */
export function selectedBy(drawer: OpenDrawer | undefined, { trigger }: WorkflowData) {
  if (!drawer) return undefined;
  if ("place" in drawer) {
    const { branchId, actionId, index } = drawer.place;
    return actionId ?? (index === undefined ? branchId : undefined);
  }
  return ("branchId" in drawer && drawer.branchId) || (trigger?.id ?? "");
}
