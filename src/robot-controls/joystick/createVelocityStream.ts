import { createTicker, type Ticker } from "@/platform/ticker";

import { createDriver } from "./createDriver";
import { noPush, type PadSide, type Push } from "./push";
import { defaultSpeedSettings, speedOf, type SpeedSettings } from "./speedSettings";

const PERIOD_MS = 50;

type Pushes = Partial<Record<PadSide, Push>>;

/**
 * Positive values mean forward, left, and a turn to the left. To walk backward or sideways, the robot needs twice the
 * value.
 */
export function velocityOf({ left = noPush, right = noPush }: Pushes, settings: SpeedSettings) {
  const walk = speedOf(left.gear, settings);
  const turn = speedOf(right.gear, settings);
  return {
    x: left.y > 0 ? -2 * walk : left.y < 0 ? walk : 0,
    y: left.x > 0 ? -2 * walk : left.x < 0 ? 2 * walk : 0,
    yaw: right.x > 0 ? -turn : right.x < 0 ? turn : 0,
  };
}

/**
 * Sends a velocity every 50 ms while a finger is on a pad, and a single zero at the end. Each command uses the
 * positions of the fingers at that moment.
 */
export function createVelocityStream() {
  const driver = createDriver();
  let settings = defaultSpeedSettings;
  const pushes: Pushes = {};
  /** Undefined while the robot must not be driven. */
  let ticker: Ticker | undefined;

  const isHeld = () => !!pushes.left || !!pushes.right;
  function tick() {
    const { x, y, yaw } = velocityOf(pushes, settings);
    driver.send(x, y, yaw);
  }
  function release(...sides: PadSide[]) {
    if (!isHeld()) return;
    for (const side of sides) delete pushes[side];
    if (isHeld()) return;
    ticker?.stop();
    driver.send(0, 0, 0);
    driver.letGo();
  }
  const releaseAll = () => release("left", "right");

  return {
    /** The new settings apply from the next command on. */
    setSettings: (changed: SpeedSettings) => void (settings = changed),
    /** Called when a finger touches the pad. */
    take(side: PadSide, push: Push) {
      if (!ticker) return;
      if (!isHeld()) ticker.start();
      pushes[side] = push;
      driver.take();
    },
    /** Called when the finger asks for another gear or direction. */
    push(side: PadSide, push: Push) {
      if (pushes[side]) pushes[side] = push;
    },
    release,
    releaseAll,
    open: () => void (ticker ??= createTicker(PERIOD_MS, tick)),
    /** From now on, touches have no effect, including those that are still being reported. */
    close() {
      releaseAll();
      ticker?.end();
      ticker = undefined;
    },
  };
}
