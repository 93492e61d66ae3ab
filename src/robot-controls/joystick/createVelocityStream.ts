import type { CreateTicker, Ticker } from "@/platform/ticker";

import type { PadSide, Push } from "./push";
import { defaultSpeedSettings, type SpeedSettings } from "./speedSettings";
import { type Pushes, velocityOf } from "./velocityOf";

const PERIOD = 50;
type Send = (x: number, y: number, yaw: number) => void;

/**
 * Tells the robot where to go, every 50 ms while a pad is held, and ends with a single zero command.
 * What is sent is always the latest wish of the fingers that are on the glass now.
 */
export function createVelocityStream(send: Send, createTicker: CreateTicker) {
  let settings = defaultSpeedSettings;
  let pushes: Pushes = {};
  let isRunning = false;
  let lastTick = 0;
  /** Absent while nobody may drive. */
  let ticker: Ticker | undefined;

  function tick() {
    const now = performance.now();
    const gap = now - lastTick;
    // What was held up while the app was busy comes in a bunch, and one of it will do.
    if (gap < PERIOD / 2) return;
    lastTick = now;
    // A finger may have been lifted meanwhile, and that is still on its way: only a beat in time speaks for the fingers.
    if (gap > 2 * PERIOD) return;
    const { x, y, yaw } = velocityOf(pushes, settings);
    send(x, y, yaw);
  }
  function releaseAll() {
    pushes = {};
    if (!isRunning) return;
    isRunning = false;
    ticker?.stop();
    send(0, 0, 0);
  }

  return {
    /** For the next command on. */
    setSettings: (changed: SpeedSettings) => void (settings = changed),
    /** A finger has taken the pad. */
    take(side: PadSide, push: Push) {
      if (!ticker) return;
      pushes[side] = push;
      if (isRunning) return;
      isRunning = true;
      lastTick = performance.now();
      ticker.start();
    },
    /** Its wish has changed. */
    push(side: PadSide, push: Push) {
      if (pushes[side]) pushes[side] = push;
    },
    release(side: PadSide) {
      delete pushes[side];
      if (!pushes.left && !pushes.right) releaseAll();
    },
    releaseAll,
    open: () => void (ticker ??= createTicker(PERIOD, tick)),
    /** A touch that was on its way comes too late. */
    close() {
      releaseAll();
      ticker?.end();
      ticker = undefined;
    },
  };
}
