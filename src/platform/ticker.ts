import { createBeat } from "./beat";

export type Ticker = { start(): void; stop(): void; end(): void };
export type CreateTicker = (milliseconds: number, tick: () => void) => Ticker;

/** A steady beat that starts and stops, until it is ended. Android calls a timer only when a frame is drawn. */
export const createTicker: CreateTicker = (milliseconds, tick) => {
  let timer: ReturnType<typeof setInterval>;
  const stop = () => clearInterval(timer);
  return {
    start() {
      stop();
      const isBeat = createBeat(milliseconds, performance.now());
      timer = setInterval(() => isBeat(performance.now()) && tick(), 1);
    },
    stop,
    end: stop,
  };
};
