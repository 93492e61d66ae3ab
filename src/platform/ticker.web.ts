import type { CreateTicker } from "./ticker";

const beat = `
let timer;
onmessage = ({ data: milliseconds }) => {
  clearInterval(timer);
  if (milliseconds) timer = setInterval(() => postMessage(0), milliseconds);
};`;

/** After a finger has come down, browsers hold back a page's timers for 0.1 s and more, but not a worker's. */
export const createTicker: CreateTicker = (milliseconds, tick) => {
  const worker = new Worker(`data:text/javascript,${encodeURIComponent(beat)}`);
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
