import { pause, type Step } from "@/core/flow";
import { phoneWifi } from "@/platform/phoneWifi";

const LONGEST = 10_000;

/** Whether the tablet is on a Wi-Fi: whoever comes back from its settings may be faster than it joins one. */
export async function awaitWifi(step: Step) {
  const start = performance.now();
  while (!(await step(phoneWifi.isOnWifi().catch(() => false)))) {
    if (performance.now() - start >= LONGEST) return false;
    await step(pause(500));
  }
  return true;
}
