import type { Action } from "./Action";
import { type Params, paramStr } from "./params";

/** The values are the stored Chinese words, whatever the app's language. */
export type MoveConfig = { speed: string; direction: string; distance: string };
export type TurnConfig = { speed: string; direction: string; angle: string };

/** The first speed and the first direction are the defaults. */
export const SPEEDS = ["缓慢", "正常", "快速"] as const;
export const MOVE_DIRECTIONS = ["前进", "后退", "向左", "向右"] as const;
export const TURN_DIRECTIONS = ["向左转", "向右转"] as const;
export const TURN_ANGLES = ["15°", "30°", "45°", "60°", "90°", "120°", "180°"];

/**
 * In metres per second. Only the direction determines the speed: the user's choice, such as "slow", is stored and shown,
 * but has no effect. The robot turns at one radian per second.
 */
const speeds: Record<string, number> = { 前进: 1, 后退: 0.5, 向左: 1, 向右: 1 };
const RATE_HZ = 10;
const SPEED = " m/s";

const rounded = (value: number, digits: number) => Number(value.toFixed(digits));
/** The number in a text. If the number is missing or not positive, the result is `otherwise`. */
const amountIn = (text = "", unit: string, otherwise: number) => {
  const amount = parseFloat(text.replace(unit, ""));
  return amount > 0 ? amount : otherwise;
};
export const isValidDistance = (text: string) => Number(text) > 0;
const numberIn = (value: unknown) => Number(paramStr(value)) || 0;

/** A walk without a turn. */
export const moveAction = {
  title: "移动",
  detailsOf: ({ speed, direction, distance }) => [speed, direction, `${distance.trim()}米`],
  configIn: ([speed, direction, distance = "3"]) => ({
    speed: speed || SPEEDS[0],
    direction: direction || MOVE_DIRECTIONS[0],
    distance: distance.replace("米", ""),
  }),
  node: {
    type: "walk",
    paramsOf([speedLabel = "", direction = "", distance]) {
      const fastest = speeds[direction] ?? 1;
      // The card of a walk from elsewhere shows its speed, such as "0.3 m/s", instead of a label.
      const speed = Math.min(amountIn(speedLabel, SPEED, fastest), fastest);
      const ways: Record<string, [x: number, y: number]> = { 后退: [-speed, 0], 向左: [0, speed], 向右: [0, -speed] };
      const [x, y] = ways[direction] ?? [speed, 0];
      const duration = rounded(amountIn(distance, "米", 1) / speed, 3);
      return { x, y, yaw: 0, duration, rate_hz: RATE_HZ, speed_label: speedLabel };
    },
    detailsIn(params: Params) {
      if (numberIn(params.yaw) !== 0) return undefined;
      const [x, y] = [numberIn(params.x), numberIn(params.y)];
      const direction = x > 0 ? "前进" : x < 0 ? "后退" : y > 0 ? "向左" : y < 0 ? "向右" : "前进";
      const speed = Math.abs(x || y);
      const distance = rounded(speed * numberIn(params.duration), 2);
      return [paramStr(params.speed_label) || speed + SPEED, direction, `${distance}米`];
    },
  },
} satisfies Action<MoveConfig>;

export const turnAction = {
  title: "转向",
  detailsOf: ({ speed, direction, angle }) => [speed, direction, angle],
  configIn: ([speed, direction, angle]) => ({
    speed: speed || SPEEDS[0],
    direction: direction || TURN_DIRECTIONS[0],
    angle: angle || "30°",
  }),
  node: {
    type: "walk",
    paramsOf([speedLabel = "", direction, angle]) {
      const duration = rounded((amountIn(angle, "°", 30) * Math.PI) / 180, 3);
      return { x: 0, y: 0, yaw: direction === "向右转" ? -1 : 1, duration, rate_hz: RATE_HZ, speed_label: speedLabel };
    },
    detailsIn(params: Params) {
      const yaw = numberIn(params.yaw);
      if (yaw === 0) return undefined;
      const angle = Math.round((Math.abs(yaw) * numberIn(params.duration) * 180) / Math.PI);
      return [paramStr(params.speed_label) || "1 rad/s", yaw < 0 ? "向右转" : "向左转", `${angle}°`];
    },
  },
} satisfies Action<TurnConfig>;
