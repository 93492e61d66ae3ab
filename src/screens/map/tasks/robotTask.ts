import { v4 as newGuid } from "uuid";

import { isRecord, plainText, recordsOf } from "@/core/fromOutside";

import { convertAngleToTheta, convertThetaToAngle, convertThetaToQuaternion } from "../area/coordinates";
import { motions } from "./motions";

/** One goal as the robot keeps it; routes hold copies of all its fields. */
export type TaskGoal = Record<string, unknown>;
/** A guide point, which has one goal, or a route, which has copies of those of its guide points. */
export type RobotTask = { name: string; kind: "waypoint" | "route"; description: TaskGoal; goals: TaskGoal[] };

/** A place in the world with the robot's heading there, as far as they are known. */
export type Pose = { x: number; y: number; theta: number };

/** What a guide point says and does; "" is what was not chosen. */
export type StationFormValues = {
  name: string;
  emotion: string;
  action: string;
  vipCheck: "" | "enable" | "disable";
  broadcast: string;
};

/** The guide points and routes of the robot's list, as far as it can be read. */
export const tasksOf = (list: unknown): RobotTask[] =>
  recordsOf(list).flatMap(({ description, goals }) => {
    const { task_name: name, task_description: kind } = isRecord(description) ? description : {};
    if (!isRecord(description) || (kind !== "waypoint" && kind !== "route")) return [];
    return [{ name: plainText(name), kind, description, goals: recordsOf(goals) }];
  });

export const stationsOf = (tasks: RobotTask[]) => tasks.filter(({ kind }) => kind === "waypoint");
export const routesOf = (tasks: RobotTask[]) => tasks.filter(({ kind }) => kind === "route");

/** Nothing for a goal that has no place. */
export function poseOf({ x, y, theta }: TaskGoal = {}): Pose | undefined {
  if (typeof x !== "number" || typeof y !== "number") return undefined;
  return { x, y, theta: typeof theta === "number" ? theta : Math.PI / 2 };
}

/** In a route, the place in its order. */
export const idOf = ({ id }: TaskGoal) => (typeof id === "number" ? id : -1);

/** The guide point that a route's goal was copied from. */
export function stationNameOf({ description }: TaskGoal) {
  return plainText(isRecord(description) && description.task_name);
}

/** As the map numbers a route's goals; one that has no place in the order gets no number. */
export const routeMarkersOf = (goals: TaskGoal[]) =>
  goals.map((goal) => ({ place: poseOf(goal), label: String(idOf(goal) + 1 || "") }));

type Action = { name: string; param: Record<string, unknown> };
const OTHER_ACTIONS = ["set_expression", "tts", "vip_recognition_control", "go_next"];

const actionsIn = ({ action }: TaskGoal) => recordsOf(isRecord(action) ? action.actions : undefined);
/** The form names the first of them. */
const motionsIn = (goal: TaskGoal) =>
  actionsIn(goal).flatMap(({ name, param }): Action[] =>
    typeof name === "string" && !OTHER_ACTIONS.includes(name) ? [{ name, param: isRecord(param) ? param : {} }] : [],
  );

/** The guide point's own actions, in the order in which the robot does them. */
function actionsOf({ emotion, broadcast, action, vipCheck }: StationFormValues, kept: Action[]) {
  const chosen = motions.some((name) => name === action) ? [{ name: action, param: {} }] : [];
  const actions: (Action | false)[] = [
    !!emotion && { name: "set_expression", param: { expression: emotion } },
    !!broadcast && { name: "tts", param: { content: broadcast, block: "是" } },
    ...(action === kept[0]?.name ? kept : chosen),
    !!vipCheck && { name: "vip_recognition_control", param: { enable: vipCheck === "enable" ? "true" : "false" } },
    { name: "go_next", param: {} },
  ];
  return actions.filter((each) => each !== false).map(({ name, param }) => ({ name, uuid: newGuid(), param }));
}

/** What `request_save_task` gets for a guide point. What the app does not know of `stored`, its goal so far, is kept. */
export function stationTask(
  values: StationFormValues,
  { x, y }: { x: number; y: number },
  angle: number,
  stored: TaskGoal = {},
) {
  const theta = convertAngleToTheta(angle);
  const { name } = values;
  const { content = "", prompt = "", z = 0, ...others } = stored;
  const goal = {
    ...others,
    id: 0,
    name,
    action: { actions: actionsOf(values, motionsIn(stored)) },
    content,
    prompt,
    x,
    y,
    z,
    theta,
    ...convertThetaToQuaternion(theta),
  };
  return taskNamed(name, "waypoint", [goal]);
}

/** For a route through the guide points of these names, in their order; nothing when none of them is there. */
export function routeTask(name: string, chosen: string[], tasks: RobotTask[]) {
  const goals = stationsOf(tasks)
    .filter((station) => chosen.includes(station.name))
    .sort((a, b) => chosen.indexOf(a.name) - chosen.indexOf(b.name))
    .map(({ description, goals: [goal] }, id) => ({ description, ...goal, id }));
  return goals.length > 0 ? taskNamed(name, "route", goals) : undefined;
}

const taskNamed = (name: string, kind: RobotTask["kind"], goals: TaskGoal[]) => ({
  task_name: name,
  task_data: { goals, description: { task_name: name, task_description: kind } },
});

/** What was saved with a guide point: its form, its place and its heading on the map. */
export function readStation({ name, goals: [goal = {}] }: RobotTask) {
  const actions = actionsIn(goal);
  const paramOf = (action: string, key: string) => {
    const param = actions.find((each) => each.name === action)?.param;
    return plainText(isRecord(param) && param[key]);
  };
  const checks = { true: "enable", false: "disable" } as const;
  const values: StationFormValues = {
    name,
    emotion: paramOf("set_expression", "expression"),
    action: motionsIn(goal)[0]?.name ?? "",
    vipCheck: checks[paramOf("vip_recognition_control", "enable") as keyof typeof checks] ?? "",
    broadcast: paramOf("tts", "content"),
  };
  const pose = poseOf(goal);
  return {
    values,
    point: pose && { x: pose.x, y: pose.y },
    angle: pose ? convertThetaToAngle(pose.theta) : 0,
  };
}
