import { paramStr } from "./triggers";
import { ACTION_COLOR, type ActionCard } from "./workflow";

/** The robot walks at so many metres a second, and turns by one radian a second. */
const speeds: Record<string, number> = { 前进: 1, 后退: 0.5, 向左: 1, 向右: 1 };
const RATE_HZ = 10;

const rounded = (value: number, digits: number) => Number(value.toFixed(digits));
/** Nothing below zero: that would be a walk of negative length. */
const amountIn = (text = "", unit: string, otherwise: number) => {
  const amount = parseFloat(text.replace(unit, ""));
  return amount > 0 ? amount : otherwise;
};

export function moveActionToParams([speedLabel = "", direction = "", distance]: string[]) {
  const speed = speeds[direction] ?? 1;
  const velocities: Record<string, [x: number, y: number]> = { 后退: [-speed, 0], 向左: [0, speed], 向右: [0, -speed] };
  const [x, y] = velocities[direction] ?? [speed, 0];
  const duration = rounded(amountIn(distance, "米", 1) / speed, 3);
  return { x, y, yaw: 0, duration, rate_hz: RATE_HZ, speed_label: speedLabel };
}

export function turnActionToParams([speedLabel = "", direction, angle]: string[]) {
  const duration = rounded((amountIn(angle, "°", 30) * Math.PI) / 180, 3);
  return { x: 0, y: 0, yaw: direction === "向右转" ? -1 : 1, duration, rate_hz: RATE_HZ, speed_label: speedLabel };
}

type Params = Record<string, unknown>;
const numberIn = (value: unknown) => Number(paramStr(value)) || 0;

/** A walk as the card shows it: one that turns is a turn, any other a move. */
export function walkParamsToAction(id: string, params: Params): ActionCard {
  const yaw = numberIn(params.yaw);
  const seconds = numberIn(params.duration);
  const speedLabel = paramStr(params.speed_label);
  if (yaw !== 0) {
    const angle = Math.round((Math.abs(yaw) * seconds * 180) / Math.PI);
    const details = [speedLabel || "1 rad/s", yaw < 0 ? "向右转" : "向左转", `${angle}°`];
    return { id, type: "turn", title: "转向", details, iconBg: ACTION_COLOR };
  }
  const [x, y] = [numberIn(params.x), numberIn(params.y)];
  const direction = x > 0 ? "前进" : x < 0 ? "后退" : y > 0 ? "向左" : y < 0 ? "向右" : "前进";
  const speed = Math.abs(x || y);
  const details = [speedLabel || `${speed} m/s`, direction, `${rounded(speed * seconds, 2)}米`];
  return { id, type: "move", title: "移动", details, iconBg: ACTION_COLOR };
}
