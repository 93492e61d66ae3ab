import { ACTION_COLOR, type ActionCard } from "./workflow";

/** How the drawers edit a walk; the values are the ones that are kept, whatever the language. */
export type MoveConfig = { speed: string; direction: string; distance: string };
export type TurnConfig = { speed: string; direction: string; angle: string };

type NewCard = Omit<ActionCard, "id" | "params">;

export const moveCard = ({ speed, direction, distance }: MoveConfig): NewCard => ({
  type: "move",
  title: "移动",
  details: [speed, direction, `${distance}米`],
  iconBg: ACTION_COLOR,
});
export const turnCard = ({ speed, direction, angle }: TurnConfig): NewCard => ({
  type: "turn",
  title: "转向",
  details: [speed, direction, `${angle}°`],
  iconBg: ACTION_COLOR,
});

export function moveOf({ type, details: [speed, direction, distance] }: ActionCard): MoveConfig | undefined {
  if (type !== "move" || speed === undefined || direction === undefined || distance === undefined) return undefined;
  return { speed, direction, distance: distance.replace("米", "") };
}
export function turnOf({ type, details: [speed, direction, angle] }: ActionCard): TurnConfig | undefined {
  if (type !== "turn" || speed === undefined || direction === undefined || angle === undefined) return undefined;
  return { speed, direction, angle: angle.replace("°", "") };
}
