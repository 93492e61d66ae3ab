import { v4 as newGuid } from "uuid";

import { isRecord, plainText, recordsOf } from "@/core/fromOutside";

import { convertAngleToTheta, convertThetaToAngle, convertThetaToQuaternion } from "../area/coordinates";
import { stationMotions } from "./stationMotions";

/** A goal as the robot stores it. A route contains copies of its guide points' goals, with all their fields. */
export type TaskGoal = Record<string, unknown>;
/** A guide point, which has one goal, or a route, which has copies of the goals of its guide points. */
export type RobotTask = { name: string; kind: "waypoint" | "route"; description: TaskGoal; goals: TaskGoal[] };

/** A place in the world in metres, and the robot's heading there in radians. */
export type Pose = { x: number; y: number; theta: number };

/** What a guide point is called, and what the robot says and does there. "" means that nothing was selected. */
export type StationFormValues = {
  name: string;
  emotion: string;
  action: string;
  vipCheck: "" | "enable" | "disable";
  broadcast: string;
};

/** The guide points and routes in the robot's list. Entries that cannot be read are left out. */
export const tasksOf = (list: unknown): RobotTask[] =>
  recordsOf(list).flatMap(({ description, goals }) => {
    const { task_name: name, task_description: kind } = isRecord(description) ? description : {};
    if (!isRecord(description) || (kind !== "waypoint" && kind !== "route")) return [];
    return [{ name: plainText(name), kind, description, goals: recordsOf(goals) }];
  });

export const stationsOf = (tasks: RobotTask[]) => tasks.filter(({ kind }) => kind === "waypoint");
export const routesOf = (tasks: RobotTask[]) => tasks.filter(({ kind }) => kind === "route");

/** Undefined if the goal has no place. */
export function poseOf({ x, y, theta }: TaskGoal = {}): Pose | undefined {
  if (typeof x !== "number" || typeof y !== "number") return undefined;
  return { x, y, theta: typeof theta === "number" ? theta : Math.PI / 2 };
}

/** In a route, the position of the goal in the order of the visit. -1 if unknown. */
export const placeInRoute = ({ id }: TaskGoal) => (typeof id === "number" ? id : -1);

/** The name of the guide point that a route's goal was copied from. */
export function stationNameOf({ description }: TaskGoal) {
  return plainText(isRecord(description) && description.task_name);
}

/** The markers for the goals of a route. A goal without a position in the order has no number. */
export const routeMarkersOf = (goals: TaskGoal[]) =>
  goals.map((goal) => ({ place: poseOf(goal), label: String(placeInRoute(goal) + 1 || "") }));

type Action = { name: string; param: Record<string, string> };
/** The robot's names for the actions of a guide point. Any other action is a motion. */
const actionNames = {
  emotion: "set_expression",
  broadcast: "tts",
  vipCheck: "vip_recognition_control",
  end: "go_next",
} as const;

/** The actions of a guide point, in the order in which the robot carries them out. */
function actionsOf({ emotion, broadcast, action, vipCheck }: StationFormValues) {
  const actions: (Action | false)[] = [
    !!emotion && { name: actionNames.emotion, param: { expression: emotion } },
    !!broadcast && { name: actionNames.broadcast, param: { content: broadcast, block: "是" } },
    stationMotions.some((name) => name === action) && { name: action, param: {} },
    !!vipCheck && { name: actionNames.vipCheck, param: { enable: vipCheck === "enable" ? "true" : "false" } },
    { name: actionNames.end, param: {} },
  ];
  return actions.filter((each) => each !== false).map(({ name, param }) => ({ name, uuid: newGuid(), param }));
}

/** The data of `request_save_task` for a guide point. */
export function stationTask(values: StationFormValues, { x, y }: { x: number; y: number }, angle: number) {
  const theta = convertAngleToTheta(angle);
  const { name } = values;
  const goal = {
    id: 0,
    name,
    action: { actions: actionsOf(values) },
    content: "",
    prompt: "",
    x,
    y,
    z: 0,
    theta,
    ...convertThetaToQuaternion(theta),
  };
  return taskNamed(name, "waypoint", [goal]);
}

/**
 * The data of `request_save_task` for a route through the guide points with these names, in this order. Undefined if
 * none of them exists.
 */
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

const isMotion = (action: string) => !!action && !Object.values<string>(actionNames).includes(action);

/** The form, the place and the heading of a stored guide point. */
export function readStation({ name, goals: [goal = {}] }: RobotTask) {
  const actions = recordsOf(isRecord(goal.action) ? goal.action.actions : undefined);
  const paramOf = (action: keyof typeof actionNames, key: string) => {
    const param = actions.find((each) => each.name === actionNames[action])?.param;
    return plainText(isRecord(param) && param[key]);
  };
  const checks = { true: "enable", false: "disable" } as const;
  const values: StationFormValues = {
    name,
    emotion: paramOf("emotion", "expression"),
    action: actions.map((each) => plainText(each.name)).find(isMotion) ?? "",
    vipCheck: checks[paramOf("vipCheck", "enable") as keyof typeof checks] ?? "",
    broadcast: paramOf("broadcast", "content"),
  };
  const pose = poseOf(goal);
  return {
    values,
    point: pose && { x: pose.x, y: pose.y },
    angle: pose ? convertThetaToAngle(pose.theta) : 0,
  };
}
