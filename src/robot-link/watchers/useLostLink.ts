import { useEffect, useState } from "react";

import { type Robot, robotNow, useRobotStore } from "../useRobotStore";

const WAIT_SECONDS = 15;

function linkOf({ reconnectRequiresManualConnect, isConnected, isManualDisconnect, isGivenUp }: Robot) {
  if (reconnectRequiresManualConnect) return "refused";
  if (isConnected) return "up";
  if (isManualDisconnect) return "ended";
  return isGivenUp ? "given up" : "down";
}

/**
 * "unarmed": there was no link yet, or the app has ended the link itself, so no loss counts. "armed": the link was up,
 * so its loss counts. A number: the link is lost, and this many seconds are left.
 */
type Watch = "unarmed" | "armed" | number;

function follow(watch: Watch, link: ReturnType<typeof linkOf>): Watch {
  if (link === "refused") return 0;
  if (link === "up") return "armed";
  if (link === "ended") return "unarmed";
  if (watch === "unarmed") return watch;
  if (link === "given up") return 0;
  return watch === "armed" ? WAIT_SECONDS : watch;
}

/**
 * While the link is lost, returns how many seconds the app still waits for the link to come back by itself. At 0, the
 * user has to connect.
 */
export function useLostLink() {
  const link = useRobotStore(({ robot }) => linkOf(robot));
  const [watch, setWatch] = useState<Watch>(() => (robotNow().lastUpdate ? "armed" : "unarmed"));
  const next = follow(watch, link);
  if (next !== watch) setWatch(next);

  const isCounting = typeof watch === "number" && watch > 0;
  useEffect(() => {
    if (!isCounting) return;
    const tick = () => setWatch((seconds) => (typeof seconds === "number" && seconds > 0 ? seconds - 1 : seconds));
    const timer = setInterval(tick, 1_000);
    return () => clearInterval(timer);
  }, [isCounting]);

  return typeof watch === "number" ? watch : undefined;
}
