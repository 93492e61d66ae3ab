import { pause } from "../simulator/pause";
import type { OpenedApp } from "./measurement";

/** Makes the robot report its state many times, each time with another battery level. Resolves to the final level. */
export async function floodWithReports({ robot }: OpenedApp, pushesPerSecond: number, seconds: number) {
  const start = performance.now();
  for (let sent = 0; sent < pushesPerSecond * seconds; await pause(5)) {
    const due = ((performance.now() - start) / 1_000) * pushesPerSecond;
    for (; sent < due; sent++) robot.change({ battery: String(10 + (sent % 90)) });
  }
  return robot.state.battery;
}
