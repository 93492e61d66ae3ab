import { formatDateOnly } from "@/core/dates";
import { createStoredStore } from "@/platform/createStoredStore";
import { i18n } from "@/texts";

import { settable, triggerCard, type TriggerSettings } from "../model/triggers";
import type { ActionCard, Branch, Place, WorkflowData } from "../model/workflow";
import { FIRST_ID, nextIdAfter } from "./nextIdAfter";
import { readDraft } from "./readDraft";

type Configs = {
  /** By branch; kept also when the trigger has become another one. */
  branchTimedConfigs: Record<string, TriggerSettings["timed"]>;
  branchManualConfigs: Record<string, TriggerSettings["manual"]>;
};
/** In which of them the settings of a trigger are kept. */
export const shelves = { timed: "branchTimedConfigs", manual: "branchManualConfigs" } as const;
export type Draft = Configs & { workflow: WorkflowData; nextId: number };
/** What is unfinished, too, while another task is edited in its place; the newest first. */
type Aside = { aside: Draft[] };

type DraftChanges = {
  setName(name: string): void;
  deleteTrigger(): void;
  /** For one branch, or for all; the first one is made if there is none. */
  saveTrigger<Kind extends keyof TriggerSettings>(kind: Kind, config: TriggerSettings[Kind], branchId?: string): void;
  addBranch(): void;
  deleteBranch(branchId: string): void;
  /** Nothing happens where the place is gone; gives back whether it was there. */
  putAction(place: Place, action: Omit<ActionCard, "id">): boolean;
  deleteAction(place: Place): void;
  /** Takes a task of the robot; if that was being edited already, this goes on. */
  setWorkflow(workflow: WorkflowData, configs?: Partial<Configs>): void;
  /** Done with it: the one that has waited comes back, or else a new one begins. */
  reset(): void;
};

function emptyDraft(): Draft {
  const index = formatDateOnly(Date.now()).replaceAll("-", "");
  const name = i18n.t("common.unnamedTask", { index });
  const workflow = { id: "", name, trigger: null, branches: [] };
  return { workflow, branchTimedConfigs: {}, branchManualConfigs: {}, nextId: FIRST_ID };
}

/** An edited task may have been left by the back key, with the app, or on a way to the robot that it never ended. */
const isUnfinished = ({ workflow: { id, isEdited = !id, trigger, branches } }: Draft) =>
  isEdited && (!!trigger || branches.length > 0);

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
    const change = (changed: Partial<WorkflowData>) =>
      set({ workflow: { ...get().workflow, ...changed, isEdited: true } });
    const changeActions = (branchId: string, edit: (actions: ActionCard[]) => ActionCard[]) =>
      change({
        branches: get().workflow.branches.map((branch) =>
          branch.id === branchId ? { ...branch, actions: edit(branch.actions) } : branch,
        ),
      });

    return {
      ...emptyDraft(),
      aside: [],
      setName: (name) => change({ name }),
      deleteTrigger() {
        set({ branchTimedConfigs: {}, branchManualConfigs: {} });
        change({ trigger: null, branches: [] });
      },
      saveTrigger(kind, given, branchId) {
        const { workflow, nextId, [shelves[kind]]: configs } = get();
        const { trigger, branches } = workflow;
        const { keep, detailsOf } = settable[kind];
        const config = keep(given);
        const triggerDetails = detailsOf(config);
        const first: Branch = { id: String(nextId), label: "分支1", triggerDetails, actions: [] };
        // Without a trigger there are no settings yet that one branch could differ in.
        const isMeant = ({ id }: Branch) => !trigger || !branchId || id === branchId;
        const changed = branches.map((branch) => (isMeant(branch) ? { ...branch, triggerDetails } : branch));
        const next = changed.length > 0 || trigger ? changed : [first];
        const ids = branchId ? [branchId] : next.map(({ id }) => id);
        set({
          nextId: nextId + 2,
          [shelves[kind]]: { ...configs, ...Object.fromEntries(ids.map((id) => [id, config])) },
        });
        change({ trigger: triggerCard(kind, trigger?.id ?? String(nextId + 1)), branches: next });
      },
      addBranch() {
        const { workflow, nextId } = get();
        const label = `分支${workflow.branches.length + 1}`;
        const branch = { id: String(nextId), label, triggerDetails: ["单日触发"], actions: [] };
        set({ nextId: nextId + 1 });
        change({ branches: [...workflow.branches, branch] });
      },
      deleteBranch: (branchId) => change({ branches: get().workflow.branches.filter(({ id }) => id !== branchId) }),
      putAction({ branchId, actionId, index = Infinity }, action) {
        const { workflow, nextId } = get();
        const branch = workflow.branches.find(({ id }) => id === branchId);
        if (!branch || (actionId && !branch.actions.some(({ id }) => id === actionId))) return false;
        if (!actionId) set({ nextId: nextId + 1 });
        changeActions(branchId, (actions) =>
          actionId
            ? actions.map((last) => (last.id === actionId ? { ...last, ...action } : last))
            : [...actions.slice(0, index), { ...action, id: String(nextId) }, ...actions.slice(index)],
        );
        return true;
      },
      deleteAction: ({ branchId, actionId }) =>
        changeActions(branchId, (actions) => actions.filter(({ id }) => id !== actionId)),
      setWorkflow(workflow, { branchTimedConfigs = {}, branchManualConfigs = {} } = {}) {
        const { id, modified } = workflow;
        const opened = { workflow, branchTimedConfigs, branchManualConfigs, nextId: nextIdAfter(workflow) };
        const unfinished = [draftIn(get()), ...get().aside].filter(isUnfinished);
        const last = unfinished.find((draft) => draft.workflow.id === id && draft.workflow.modified === modified);
        set({ ...(last ?? opened), aside: unfinished.filter((draft) => draft !== last) });
      },
      reset() {
        const [next = emptyDraft(), ...aside] = get().aside;
        set({ ...next, aside });
      },
    };
  },
);
