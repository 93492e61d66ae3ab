import limit from "p-limit";

import type { Lan } from "./lan";

/** Browsers hold sockets back for seconds once many fail or open at a time. */
const opening = limit(5);

export const lan: Lan = {
  // Any answer tells that somebody is there, also one that a page may not read.
  hasListener: (address, port, timeoutMs) =>
    fetch(`http://${address}:${port}`, {
      mode: "no-cors",
      cache: "no-store",
      signal: AbortSignal.timeout(timeoutMs),
    }).then(
      () => true,
      () => false,
    ),
  inTurn: (open) => opening(open),
};
