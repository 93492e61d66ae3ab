import type { Action } from "./Action";
import { isMaterial, materialCard } from "./materials";
import type { Params } from "./params";
import { customVoiceAction, dialogueAction, type DialogueConfig, type VoiceConfig } from "./speech";
import { moveAction, type MoveConfig, turnAction, type TurnConfig } from "./walks";
import { ACTION_COLOR, type ActionCard, type WorkflowData } from "./workflow";

export type ActionSettings = {
  move: MoveConfig;
  turn: TurnConfig;
  custom_voice: VoiceConfig;
  dialogue: DialogueConfig;
};
export type ActionKind = keyof ActionSettings;

/** All actions except works, by the type of their cards. */
export const actions: { [Kind in ActionKind]: Action<ActionSettings[Kind]> } = {
  move: moveAction,
  turn: turnAction,
  custom_voice: customVoiceAction,
  dialogue: dialogueAction,
};

export const isActionKind = (type: string): type is ActionKind => Object.hasOwn(actions, type);
export const isSupportedAction = (type: string): type is ActionKind => isActionKind(type) && !!actions[type].node;
/** Whether the robot can perform the action. Other actions stay in the app. */
export const isExecutableAction = ({ type }: ActionCard) => isSupportedAction(type) || isMaterial(type);
export const hasExecutableActions = ({ branches }: WorkflowData) =>
  branches.some(({ actions }) => actions.some(isExecutableAction));

export function actionCard<Kind extends ActionKind>(type: Kind, config: ActionSettings[Kind]): Omit<ActionCard, "id"> {
  const { title, detailsOf } = actions[type];
  return { type, title, details: detailsOf(config), iconBg: ACTION_COLOR };
}

/** Converts a card to the robot's form. */
export function nodeOf({ type, details, params = {} }: ActionCard) {
  const node = isActionKind(type) ? actions[type].node : undefined;
  return node ? { type: node.type, params: node.paramsOf(details) } : { type, params };
}

/** Returns undefined for a node that the app does not know. */
export function cardOfNode(type: string, params: Params): Omit<ActionCard, "id"> | undefined {
  if (isMaterial(type)) return materialCard(type, params);
  for (const [kind, { title, node }] of Object.entries(actions)) {
    const details = node?.type === type ? node.detailsIn(params) : undefined;
    if (details) return { type: kind, title, details, iconBg: ACTION_COLOR };
  }
  return undefined;
}
