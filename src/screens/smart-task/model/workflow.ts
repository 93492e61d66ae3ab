/**
 * A smart task as the canvas draws it and the draft keeps it. Titles, labels and details are kept in Chinese, whatever
 * the language: they are translated only when they are drawn.
 */
export type WorkflowData = {
  id: string;
  name: string;
  trigger: TriggerCard | null;
  branches: Branch[];
};

export type TriggerCard = { id: string; type: "trigger"; title: string; details: string[]; iconBg: string };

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
  /** Of a work: how the robot finds it. */
  params?: Record<string, unknown>;
};

export const emptyWorkflow: WorkflowData = { id: "", name: "", trigger: null, branches: [] };

export const TRIGGER_COLOR = "#903BE5";
export const ACTION_COLOR = "#1AC49F";

/** Works of the library, by how the robot runs them; with their titles. */
export const materialTitles = {
  action_run: "动作",
  dance_run: "舞蹈",
  choreography_run: "舞蹈编排",
  video_imitation_run: "视频模仿",
  teaching_run: "示教执行",
} as const;
export type MaterialType = keyof typeof materialTitles;
export const MATERIAL_ACTION_TYPES = Object.keys(materialTitles) as MaterialType[];
export const isMaterial = (type: string): type is MaterialType => Object.hasOwn(materialTitles, type);
