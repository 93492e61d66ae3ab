export type Ticker = { start(): void; stop(): void; end(): void };
export type CreateTicker = (milliseconds: number, tick: () => void) => Ticker;

/** A steady beat that starts and stops, until it is ended. */
export const createTicker: CreateTicker = (milliseconds, tick) => {
  let timer: ReturnType<typeof setInterval>;
  const stop = () => clearInterval(timer);
  return {
    start() {
      stop();
      timer = setInterval(tick, milliseconds);
    },
    stop,
    end: stop,
  };
};
