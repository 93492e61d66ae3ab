import { expect, test } from "vitest";

// Tests import `network.web.ts` by default. The ending selects the file for Android, which also works in browsers.
import { onNetworkChange } from "./network.js";

test("an event that changes neither the network nor the internet access is not reported", () => {
  const reported: unknown[] = [];
  const end = onNetworkChange(({ isInternetReachable }) => reported.push(isInternetReachable));
  for (const event of ["online", "online", "offline", "offline", "online"]) {
    Object.defineProperty(navigator, "onLine", { value: event === "online", configurable: true });
    window.dispatchEvent(new Event(event));
  }
  end();
  expect(reported).toEqual([true, false, true]);
});
