import { type ActionKind, isActionKind, type ActionSettings } from "../model/actions";
import { triggerKindOf, type TriggerSettings } from "../model/triggers";
import type { ActionCard, Place, WorkflowData } from "../model/workflow";

type Unsaved = { kind: ActionKind; settings?: ActionSettings[ActionKind] };
export type ActionDrawerState =
  /**
   * The list of all actions. `from` is the action whose settings were open before. If the user chooses this kind of action
   * again, its unsaved settings are back.
   */
  { kind: "actions"; place: Place; from?: Unsaved } | (Unsaved & { place: Place });

export type TriggerDrawerState =
  /** The list of all triggers. `from` is the kind of trigger whose settings were open before. */
  | { kind: "trigger"; from?: keyof TriggerSettings }
  /** The settings of one branch or, without a `branchId`, of all branches. */
  | { kind: keyof TriggerSettings; branchId?: string };

/** The drawer next to the canvas. Its settings are not saved yet. */
export type OpenDrawer = TriggerDrawerState | ActionDrawerState;

export function drawerOfBranch({ trigger }: WorkflowData, branchId: string): OpenDrawer {
  const kind = triggerKindOf(trigger?.title);
  return kind === "manual" || kind === "timed" ? { kind, branchId } : { kind: "actions", place: { branchId } };
}

export function drawerOfAction(card: ActionCard, branchId: string): OpenDrawer {
  const place = { branchId, actionId: card.id };
  return { kind: isActionKind(card.type) ? card.type : "actions", place };
}

/** The id of the card that the drawer belongs to. It is "" for a missing trigger. */
export function cardIdOf(drawer: OpenDrawer | undefined, { trigger }: WorkflowData) {
  if (!drawer) return undefined;
  if ("place" in drawer) {
    const { branchId, actionId, index } = drawer.place;
    return actionId ?? (index === undefined ? branchId : undefined);
  }
  return ("branchId" in drawer && drawer.branchId) || (trigger?.id ?? "");
}
