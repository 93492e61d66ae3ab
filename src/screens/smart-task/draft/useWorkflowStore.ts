import { formatDateOnly } from "@/core/dates";
import { createStoredStore } from "@/platform/createStoredStore";
import { i18n } from "@/texts";

import {
  buildManualBranchDetails,
  buildTimedBranchDetails,
  type ManualTriggerConfig,
  type TimedTriggerConfig,
  triggerCard,
  type TriggerKind,
} from "../model/triggers";
import type { ActionCard, Branch, WorkflowData } from "../model/workflow";
import { FIRST_ID, nextIdAfter } from "./nextIdAfter";
import { readDraft } from "./readDraft";

type Configs = {
  /** By branch; kept also when the trigger has become another one. */
  branchTimedConfigs: Record<string, TimedTriggerConfig>;
  branchManualConfigs: Record<string, ManualTriggerConfig>;
};
export type Draft = Configs & { workflow: WorkflowData; nextId: number };
/** The user's own unfinished task, while one of the robot's is edited in its place. */
type Aside = { aside?: Draft };

type DraftChanges = {
  setName(name: string): void;
  setTrigger(kind: TriggerKind): void;
  deleteTrigger(): void;
  /** For one branch, or for all; the first one is made if there is none. */
  saveTimedTrigger(config: TimedTriggerConfig, branchId?: string): void;
  saveManualTrigger(config: ManualTriggerConfig, branchId?: string): void;
  addBranch(): void;
  deleteBranch(branchId: string): void;
  /** Before the card at that place, or at the end. */
  insertAction(branchId: string, action: Omit<ActionCard, "id">, index?: number): void;
  updateAction(branchId: string, actionId: string, changed: Partial<ActionCard>): void;
  deleteAction(branchId: string, actionId: string): void;
  /** Takes a task of the robot. */
  setWorkflow(workflow: WorkflowData, configs?: Partial<Configs>): void;
  /** Done with it: the one that has waited comes back, or else a new one begins. */
  reset(): void;
};

function emptyDraft(): Draft {
  const index = formatDateOnly(Date.now()).replaceAll("-", "");
  const name = i18n.t("creation.unnamedTask", { index });
  const workflow = { id: "", name, trigger: null, branches: [] };
  return { workflow, branchTimedConfigs: {}, branchManualConfigs: {}, nextId: FIRST_ID };
}

const draftIn = ({ workflow, branchTimedConfigs, branchManualConfigs, nextId }: Draft): Draft => ({
  workflow,
  branchTimedConfigs,
  branchManualConfigs,
  nextId,
});

/** The smart task that is being made. It survives a restart of the app. */
export const useWorkflowStore = createStoredStore<Draft & Aside & DraftChanges>(
  "workflow-draft",
  { saved: ["workflow", "branchTimedConfigs", "branchManualConfigs", "nextId", "aside"], load: readDraft },
  (set, get) => {
    const change = (changed: Partial<WorkflowData>) => set({ workflow: { ...get().workflow, ...changed } });
    const changeBranch = (branchId: string, edit: (actions: ActionCard[]) => ActionCard[]) =>
      change({
        branches: get().workflow.branches.map((branch) =>
          branch.id === branchId ? { ...branch, actions: edit(branch.actions) } : branch,
        ),
      });

    function saveTrigger(kind: "timed" | "manual", triggerDetails: string[], branchId?: string): string[] {
      const { workflow, nextId } = get();
      const { trigger, branches } = workflow;
      const first: Branch = { id: String(nextId), label: "分支1", triggerDetails, actions: [] };
      // Without a trigger there are no settings yet that one branch could differ in.
      const isMeant = ({ id }: Branch) => !trigger || !branchId || id === branchId;
      const changed = branches.map((branch) => (isMeant(branch) ? { ...branch, triggerDetails } : branch));
      const next = changed.length > 0 || trigger ? changed : [first];
      set({
        nextId: nextId + 2,
        workflow: { ...workflow, trigger: triggerCard(kind, trigger?.id ?? String(nextId + 1)), branches: next },
      });
      return branchId ? [branchId] : next.map(({ id }) => id);
    }
    const forEach = <Config>(ids: string[], config: Config) => Object.fromEntries(ids.map((id) => [id, config]));

    return {
      ...emptyDraft(),
      setName: (name) => change({ name }),
      setTrigger(kind) {
        const { workflow, nextId } = get();
        set({ nextId: nextId + 1 });
        change({ trigger: triggerCard(kind, workflow.trigger?.id ?? String(nextId)) });
      },
      deleteTrigger() {
        set({ branchTimedConfigs: {}, branchManualConfigs: {} });
        change({ trigger: null, branches: [] });
      },
      saveTimedTrigger(config, branchId) {
        const ids = saveTrigger("timed", buildTimedBranchDetails(config), branchId);
        set({ branchTimedConfigs: { ...get().branchTimedConfigs, ...forEach(ids, config) } });
      },
      saveManualTrigger(config, branchId) {
        const ids = saveTrigger("manual", buildManualBranchDetails(config), branchId);
        set({ branchManualConfigs: { ...get().branchManualConfigs, ...forEach(ids, config) } });
      },
      addBranch() {
        const { workflow, nextId } = get();
        const label = `分支${workflow.branches.length + 1}`;
        const branch = { id: String(nextId), label, triggerDetails: ["单日触发"], actions: [] };
        set({ nextId: nextId + 1 });
        change({ branches: [...workflow.branches, branch] });
      },
      deleteBranch: (branchId) => change({ branches: get().workflow.branches.filter(({ id }) => id !== branchId) }),
      insertAction(branchId, action, index = Infinity) {
        const id = String(get().nextId);
        set({ nextId: get().nextId + 1 });
        changeBranch(branchId, (actions) => [...actions.slice(0, index), { ...action, id }, ...actions.slice(index)]);
      },
      updateAction: (branchId, actionId, changed) =>
        changeBranch(branchId, (actions) =>
          actions.map((action) => (action.id === actionId ? { ...action, ...changed } : action)),
        ),
      deleteAction: (branchId, actionId) =>
        changeBranch(branchId, (actions) => actions.filter(({ id }) => id !== actionId)),
      setWorkflow(workflow, { branchTimedConfigs = {}, branchManualConfigs = {} } = {}) {
        const last = get();
        const isOwn = !last.workflow.id && (!!last.workflow.trigger || last.workflow.branches.length > 0);
        const aside = isOwn ? draftIn(last) : last.aside;
        set({ workflow, branchTimedConfigs, branchManualConfigs, nextId: nextIdAfter(workflow), aside });
      },
      reset: () => set({ ...(get().aside ?? emptyDraft()), aside: undefined }),
    };
  },
);
