import { createFrameThrottle } from "./createFrameThrottle";

export type Ticker = { start(): void; stop(): void; end(): void };
export type CreateTicker = (milliseconds: number, tick: () => void) => Ticker;

/** Calls `tick` at a steady interval, between `start` and `stop`. After `end`, the ticker cannot be used any more. */
export const createTicker: CreateTicker = (milliseconds, tick) => {
  let timer: ReturnType<typeof setInterval>;
  const stop = () => clearInterval(timer);
  return {
    start() {
      stop();
      const isDue = createFrameThrottle(milliseconds, performance.now());
      // Android calls timers only when it draws a frame, so this checks at each frame whether a tick is due.
      timer = setInterval(() => isDue(performance.now()) && tick(), 1);
    },
    stop,
    end: stop,
  };
};
