import limit from "p-limit";

import type { Lan } from "./lan";
import { succeeds } from "./succeeds";

/** If many connections open or fail at the same time, browsers delay new ones by seconds. */
const opening = limit(5);

export const lan: Lan = {
  // Any reply proves that there is a listener, even if the page may not read it.
  hasListener: (address, port, timeoutMs) =>
    succeeds(
      fetch(`http://${address}:${port}`, {
        mode: "no-cors",
        cache: "no-store",
        signal: AbortSignal.timeout(timeoutMs),
      }),
    ),
  whenAllowed: (open) => opening(open),
};
