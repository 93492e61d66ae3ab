import { atRest, type PadSide, type Push } from "./push";
import { type SpeedSettings, speedOf } from "./speedSettings";

export type Pushes = Partial<Record<PadSide, Push>>;

/** For the robot, forward, left and a turn to the left are positive. It takes twice the speed backward and sideways. */
export function velocityOf({ left = atRest, right = atRest }: Pushes, settings: SpeedSettings) {
  const walk = speedOf(left.gear, settings);
  const turn = speedOf(right.gear, settings);
  return {
    x: left.y > 0 ? -2 * walk : left.y < 0 ? walk : 0,
    y: left.x > 0 ? -2 * walk : left.x < 0 ? 2 * walk : 0,
    yaw: right.x > 0 ? -turn : right.x < 0 ? turn : 0,
  };
}
