/**
 * A smart task in the app's form, for the canvas and the draft. Titles, labels and details are stored in Chinese, and
 * are translated only when they are drawn.
 */
export type WorkflowData = {
  /** The name of the task on the robot, or "" for a new task. */
  id: string;
  name: string;
  trigger: TriggerCard | null;
  branches: Branch[];
};

export type TriggerCard = {
  id: string;
  type: "trigger";
  title: string;
  details: string[];
  iconBg: string;
};

export type Branch = {
  id: string;
  label: string;
  triggerDetails: string[];
  actions: ActionCard[];
};

export type ActionCard = {
  /** Also the id of the action's node on the robot. */
  id: string;
  type: string;
  title: string;
  details: string[];
  iconBg: string;
  /** Only for a work: where the robot finds its files. */
  params?: Record<string, unknown>;
};

/** Where an action goes: in the place of `actionId`, before the card at `index`, or else at the end of the branch. */
export type Place = { branchId: string; actionId?: string; index?: number };

export const branchLabel = (number: number) => `分支${number}`;

export const emptyWorkflow: WorkflowData = { id: "", name: "", trigger: null, branches: [] };

export const TRIGGER_COLOR = "#903BE5";
export const ACTION_COLOR = "#1AC49F";
