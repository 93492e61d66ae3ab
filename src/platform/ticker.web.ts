import type { CreateTicker } from "./ticker";

const workerCode = `
let timer;
onmessage = ({ data: milliseconds }) => {
  clearInterval(timer);
  if (milliseconds) timer = setInterval(() => postMessage(0), milliseconds);
};`;

/** Runs in a worker: after a touch, browsers delay the timers of a page by 0.1 s or more, but not those of a worker. */
export const createTicker: CreateTicker = (milliseconds, tick) => {
  const worker = new Worker(`data:text/javascript,${encodeURIComponent(workerCode)}`);
  let isOn = false;
  worker.onmessage = () => isOn && tick();
  return {
    start() {
      isOn = true;
      worker.postMessage(milliseconds);
    },
    stop() {
      isOn = false;
      worker.postMessage(0);
    },
    end() {
      isOn = false;
      worker.terminate();
    },
  };
};
