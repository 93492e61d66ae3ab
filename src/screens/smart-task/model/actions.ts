import type { Action } from "./Action";
import { isMaterial, materialCard } from "./materials";
import type { Params } from "./params";
import { customVoice, dialogue, type DialogueConfig, type VoiceConfig } from "./speech";
import { move, type MoveConfig, turn, type TurnConfig } from "./walks";
import { ACTION_COLOR, type ActionCard, type WorkflowData } from "./workflow";

export type Settings = { move: MoveConfig; turn: TurnConfig; custom_voice: VoiceConfig; dialogue: DialogueConfig };
export type ActionKind = keyof Settings;

/** All actions except works, by the type of their cards. */
export const actions: { [Kind in ActionKind]: Action<Settings[Kind]> } = {
  move,
  turn,
  custom_voice: customVoice,
  dialogue,
};

export const isActionKind = (type: string): type is ActionKind => Object.hasOwn(actions, type);
/** Whether the robot supports the action. */
export const isReady = (type: string): type is ActionKind => isActionKind(type) && !!actions[type].node;
/** An action that the app does not know. Its card shows only the type, and the robot gets it back unchanged. */
export const isUnknownAction = ({ details, params }: ActionCard) => !!params && details.length === 0;
export const isExecutableAction = (card: ActionCard) =>
  isReady(card.type) || isMaterial(card.type) || isUnknownAction(card);
export const hasExecutableActions = ({ branches }: WorkflowData) =>
  branches.some(({ actions }) => actions.some(isExecutableAction));

export function actionCard<Kind extends ActionKind>(type: Kind, config: Settings[Kind]): Omit<ActionCard, "id"> {
  const { title, detailsOf } = actions[type];
  return { type, title, details: detailsOf(config), iconBg: ACTION_COLOR };
}

/** Converts a card to the robot's form. */
export function nodeOf(card: ActionCard) {
  const { type, details, params = {} } = card;
  const node = !isUnknownAction(card) && isActionKind(type) && actions[type].node;
  if (!node) return { type, params };
  // A card can't show every walk exactly. If the user has not changed the card, the robot gets its own params back.
  const isAsItCame = node.detailsIn(params)?.join() === details.join();
  return { type: node.type, params: isAsItCame ? params : node.paramsOf(details) };
}

export function cardOfNode(type: string, params: Params): Omit<ActionCard, "id"> {
  if (isMaterial(type)) return materialCard(type, params);
  for (const [kind, { title, node }] of Object.entries(actions)) {
    const details = node?.type === type ? node.detailsIn(params) : undefined;
    if (details) return { type: kind, title, details, iconBg: ACTION_COLOR, params };
  }
  return { type, title: type, details: [], iconBg: ACTION_COLOR, params };
}
