import type { MoveConfig, TurnConfig } from "../model/settings";
import { kindOfTitle, type TriggerKind } from "../model/triggers";
import { type ActionCard, isMaterial, type WorkflowData } from "../model/workflow";

/** Where an action goes: in the place of another, before the one at `index`, or at the end of its branch. */
export type Place = { branchId: string; actionId?: string; index?: number };
export type Walk = { kind: "move"; settings?: MoveConfig } | { kind: "turn"; settings?: TurnConfig };

/** What lies beside the canvas. Its settings are not saved yet. */
export type OpenDrawer =
  | { kind: "trigger"; selected?: TriggerKind }
  /** Of one branch, or of all. */
  | { kind: "manual" | "timed"; branchId?: string }
  /** With the settings so far, in case the action stays what it is. */
  | { kind: "actions"; place: Place; from?: Walk }
  | (Walk & { place: Place });

export const drawerOfTrigger = ({ trigger }: WorkflowData): OpenDrawer => ({
  kind: "trigger",
  selected: trigger ? kindOfTitle(trigger.title) : undefined,
});

export function drawerOfBranch({ trigger }: WorkflowData, branchId: string): OpenDrawer {
  const kind = trigger && kindOfTitle(trigger.title);
  return kind === "manual" || kind === "timed" ? { kind, branchId } : { kind: "actions", place: { branchId } };
}

export function drawerOfAction({ id: actionId, type }: ActionCard, branchId: string): OpenDrawer | undefined {
  const place = { branchId, actionId };
  if (type === "move" || type === "turn") return { kind: type, place };
  return isMaterial(type) ? { kind: "actions", place } : undefined;
}

/** The card that the drawer is about. */
export function selectedBy(drawer: OpenDrawer | undefined, { trigger }: WorkflowData) {
  if (!drawer) return undefined;
  if ("place" in drawer) return drawer.place.actionId;
  return ("branchId" in drawer && drawer.branchId) || (trigger?.id ?? "");
}
