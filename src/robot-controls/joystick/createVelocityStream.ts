import type { CreateTicker, Ticker } from "@/platform/ticker";

import type { Driver } from "./createDriver";
import { atRest, type PadSide, type Push } from "./push";
import { defaultSpeedSettings, speedOf, type SpeedSettings } from "./speedSettings";

const PERIOD = 50;

type Pushes = Partial<Record<PadSide, Push>>;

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

/**
 * Tells the robot where to go, every 50 ms while a pad is held, and ends with a single zero command.
 * Each command says what the fingers on the glass ask for at that moment.
 */
export function createVelocityStream(driver: Driver, createTicker: CreateTicker) {
  let settings = defaultSpeedSettings;
  let pushes: Pushes = {};
  let isRunning = false;
  let lastTick = 0;
  /** Absent while nobody may drive. */
  let ticker: Ticker | undefined;

  function tick() {
    const now = performance.now();
    const gap = now - lastTick;
    // Beats that were held up while the app was busy come all at once: one of them is enough.
    if (gap < PERIOD / 2) return;
    lastTick = now;
    // After a hold-up, the lift of a finger may not be known here yet: only a beat in time may move the robot.
    if (gap > 2 * PERIOD) return;
    const { x, y, yaw } = velocityOf(pushes, settings);
    driver.send(x, y, yaw);
  }
  function releaseAll() {
    pushes = {};
    if (!isRunning) return;
    isRunning = false;
    ticker?.stop();
    driver.send(0, 0, 0);
    driver.letGo();
  }

  return {
    /** For the next command on. */
    setSettings: (changed: SpeedSettings) => void (settings = changed),
    /** A finger has taken the pad. */
    take(side: PadSide, push: Push) {
      if (!ticker) return;
      pushes[side] = push;
      driver.take();
      if (isRunning) return;
      isRunning = true;
      lastTick = performance.now();
      ticker.start();
    },
    /** The finger on the pad asks for something else now. */
    push(side: PadSide, push: Push) {
      if (pushes[side]) pushes[side] = push;
    },
    release(side: PadSide) {
      delete pushes[side];
      if (!pushes.left && !pushes.right) releaseAll();
    },
    releaseAll,
    open: () => void (ticker ??= createTicker(PERIOD, tick)),
    /** From now on touches change nothing, those that are still on their way included. */
    close() {
      releaseAll();
      ticker?.end();
      ticker = undefined;
    },
  };
}
