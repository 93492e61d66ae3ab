import { pause, type Step } from "@/core/flow";
import { phoneWifi } from "@/platform/phoneWifi";

const LONGEST_MS = 10_000;

/**
 * Waits until the tablet is on a Wi-Fi: the user may come back from the settings before the tablet is connected.
 * Resolves to false if the tablet is not connected in time.
 */
export async function waitForWifi(step: Step) {
  const start = performance.now();
  while (!(await step(phoneWifi.isOnWifi().catch(() => false)))) {
    if (performance.now() - start >= LONGEST_MS) return false;
    await step(pause(500));
  }
  return true;
}
