/**
 * A smart task as the canvas draws it and the draft keeps it. Titles, labels and details are kept in Chinese, whatever
 * the language: they are translated only when they are drawn.
 */
export type WorkflowData = {
  id: string;
  name: string;
  trigger: TriggerCard | null;
  branches: Branch[];
  /** Of a task of the robot's that may be replaced: when it was saved there. */
  modified?: number;
  /** It is not as it was opened. */
  isEdited?: boolean;
};

export type TriggerCard = {
  id: string;
  type: "trigger";
  title: string;
  details: string[];
  iconBg: string;
  /** As the robot has it, until somebody sets it up anew. */
  params?: Record<string, unknown>;
};

export type Branch = {
  id: string;
  label: string;
  triggerDetails: string[];
  actions: ActionCard[];
};

export type ActionCard = {
  /** Also the id of its node on the robot. */
  id: string;
  type: string;
  title: string;
  details: string[];
  iconBg: string;
  /** As the robot has it: of a work, how to find that. */
  params?: Record<string, unknown>;
  /** Of a work of the user's: which one, and the robot that has its files. */
  origin?: { key: string; accid: string };
};

/** Where an action goes: in the place of another, before the one at `index`, or at the end of its branch. */
export type Place = { branchId: string; actionId?: string; index?: number };

export const emptyWorkflow: WorkflowData = { id: "", name: "", trigger: null, branches: [] };

export const TRIGGER_COLOR = "#903BE5";
export const ACTION_COLOR = "#1AC49F";
