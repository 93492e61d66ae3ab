import { formatDateOnly } from "@/core/dates";
import { createStoredStore } from "@/platform/createStoredStore";
import { i18n } from "@/texts";

import { ONCE, triggersWithSettings, triggerCard, type TriggerSettings } from "../model/triggers";
import {
  type ActionCard,
  type Branch,
  branchLabel,
  emptyWorkflow,
  type Place,
  type WorkflowData,
} from "../model/workflow";
import { type TriggerConfigs, createDraft, type Draft } from "./createDraft";
import { readDraft } from "./readDraft";

/** Where the draft stores the settings of each kind of trigger. */
export const triggerSettingsFields = { timed: "branchTimedConfigs", manual: "branchManualConfigs" } as const;

type DraftChanges = {
  setName(name: string): void;
  deleteTrigger(): void;
  /**
   * Saves the settings of one branch or, without a `branchId`, of all branches. A task without a trigger also gets its
   * first branch.
   */
  saveTrigger<Kind extends keyof TriggerSettings>(kind: Kind, config: TriggerSettings[Kind], branchId?: string): void;
  addBranch(): void;
  deleteBranch(branchId: string): void;
  putAction(place: Place, action: Omit<ActionCard, "id">): void;
  deleteAction(place: Place): void;
  /** Replaces the draft by a task from the robot. */
  setWorkflow(workflow: WorkflowData, configs?: Partial<TriggerConfigs>): void;
  /** Replaces the draft by an empty one. */
  discard(): void;
};

function emptyDraft(): Draft {
  const index = formatDateOnly(Date.now()).replaceAll("-", "");
  const name = i18n.t("common.unnamedTask", { index });
  return createDraft({ ...emptyWorkflow, name });
}

/** The draft of the smart task that the user is editing. It survives a restart of the app. */
export const useWorkflowStore = createStoredStore<Draft & DraftChanges>(
  "workflow-draft",
  { saved: ["workflow", "branchTimedConfigs", "branchManualConfigs", "nextId"], load: readDraft },
  (set, get) => {
    const change = (changed: Partial<WorkflowData>) => set({ workflow: { ...get().workflow, ...changed } });
    const changeActions = (branchId: string, edit: (actions: ActionCard[]) => ActionCard[]) =>
      change({
        branches: get().workflow.branches.map((branch) =>
          branch.id === branchId ? { ...branch, actions: edit(branch.actions) } : branch,
        ),
      });

    return {
      ...emptyDraft(),
      setName: (name) => change({ name }),
      deleteTrigger() {
        set({ branchTimedConfigs: {}, branchManualConfigs: {} });
        change({ trigger: null, branches: [] });
      },
      saveTrigger(kind, given, branchId) {
        const { workflow, nextId, [triggerSettingsFields[kind]]: configs } = get();
        const { trigger, branches } = workflow;
        const { normalize, detailsOf } = triggersWithSettings[kind];
        const config = normalize(given);
        const triggerDetails = detailsOf(config);
        const first: Branch = { id: String(nextId), label: branchLabel(1), triggerDetails, actions: [] };
        const all = trigger || branches.length > 0 ? branches : [first];
        const isMeant = ({ id }: Branch) => !branchId || id === branchId;
        const changedConfigs = Object.fromEntries(all.filter(isMeant).map(({ id }) => [id, config]));
        set({ nextId: nextId + 2, [triggerSettingsFields[kind]]: { ...configs, ...changedConfigs } });
        change({
          trigger: triggerCard(kind, trigger?.id ?? String(nextId + 1)),
          branches: all.map((branch) => (isMeant(branch) ? { ...branch, triggerDetails } : branch)),
        });
      },
      addBranch() {
        const { workflow, nextId } = get();
        const label = branchLabel(workflow.branches.length + 1);
        const branch = { id: String(nextId), label, triggerDetails: [ONCE], actions: [] };
        set({ nextId: nextId + 1 });
        change({ branches: [...workflow.branches, branch] });
      },
      deleteBranch: (branchId) => change({ branches: get().workflow.branches.filter(({ id }) => id !== branchId) }),
      putAction({ branchId, actionId, index = Infinity }, action) {
        const id = String(get().nextId);
        if (!actionId) set({ nextId: get().nextId + 1 });
        changeActions(branchId, (actions) =>
          actionId
            ? actions.map((card) => (card.id === actionId ? { ...card, ...action } : card))
            : [...actions.slice(0, index), { ...action, id }, ...actions.slice(index)],
        );
      },
      deleteAction: ({ branchId, actionId }) =>
        changeActions(branchId, (actions) => actions.filter(({ id }) => id !== actionId)),
      setWorkflow: (workflow, configs) => set(createDraft(workflow, configs)),
      discard: () => set(emptyDraft()),
    };
  },
);
