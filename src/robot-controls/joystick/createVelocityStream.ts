import type { PadSide, Push } from "./push";
import { defaultSpeedSettings, type SpeedSettings } from "./speedSettings";
import { type Pushes, velocityOf } from "./velocityOf";

const PERIOD = 50;
type Send = (x: number, y: number, yaw: number) => void;

/**
 * Tells the robot where to go, every 50 ms while a pad is held, and ends with a single zero command.
 * What is sent is always the latest wish of the fingers that are on the glass now.
 */
export function createVelocityStream(send: Send) {
  let settings = defaultSpeedSettings;
  let pushes: Pushes = {};
  let timer: ReturnType<typeof setInterval> | undefined;
  let lastTick = 0;
  let isOpen = false;

  function tick() {
    const now = Date.now();
    const wasBusy = now - lastTick > 2 * PERIOD;
    lastTick = now;
    // A finger may have been lifted while the app was busy: that is heard before the next command goes out.
    if (wasBusy) return;
    const { x, y, yaw } = velocityOf(pushes, settings);
    send(x, y, yaw);
  }
  function releaseAll() {
    pushes = {};
    if (!timer) return;
    clearInterval(timer);
    timer = undefined;
    send(0, 0, 0);
  }

  return {
    /** For the next command on. */
    setSettings: (changed: SpeedSettings) => void (settings = changed),
    /** A finger has taken the pad. */
    take(side: PadSide, push: Push) {
      if (!isOpen) return;
      pushes[side] = push;
      if (timer) return;
      lastTick = Date.now();
      timer = setInterval(tick, PERIOD);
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
    /** Before and after, nobody drives: a touch that was on its way comes too late. */
    open: () => void (isOpen = true),
    close() {
      isOpen = false;
      releaseAll();
    },
  };
}
