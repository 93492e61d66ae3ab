import { pause, type Step } from "@/core/flow";
import { phoneWifi } from "@/platform/phoneWifi";

const LONGEST = 10_000;

/**
 * Waits until the tablet is on a Wi-Fi: the user may come back from the settings before it is connected. Resolves to
 * false if that takes too long.
 */
export async function waitForWifi(step: Step) {
  const start = performance.now();
  while (!(await step(phoneWifi.isOnWifi().catch(() => false)))) {
    if (performance.now() - start >= LONGEST) return false;
    await step(pause(500));
  }
  return true;
}
