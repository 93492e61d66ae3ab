import { expect, test, vi } from "vitest";

import { createWifiRouting } from "./wifiRouting";

/** Simulates Android. Without Wi-Fi, `forceWifi` only takes effect when there is a Wi-Fi again. */
function createTablet() {
  const tablet = { isOnWifi: true, isWifiPreferred: false, isForced: false };
  let switchLate = () => {};
  const routing = createWifiRouting({
    isOnWifi: async () => tablet.isOnWifi,
    isWifiPreferred: async () => tablet.isWifiPreferred,
    forceWifi: (isForced) =>
      new Promise((resolve) => {
        const finish = () => {
          tablet.isForced = isForced;
          resolve();
        };
        if (isForced && !tablet.isOnWifi) switchLate = finish;
        else finish();
      }),
  });
  return { tablet, routing, switchLate: () => switchLate() };
}

test.each([
  ["a hotspot without internet, and a SIM card", true, false, true],
  ["a Wi-Fi with internet, or no SIM card", true, true, false],
  ["no Wi-Fi", false, false, false],
])("whether the app's traffic is forced onto the Wi-Fi, with %s", async (_, isOnWifi, isWifiPreferred, isForced) => {
  const { tablet, routing } = createTablet();
  Object.assign(tablet, { isOnWifi, isWifiPreferred });
  await routing.keepOnWifi("robot");
  expect(tablet.isForced).toBe(isForced);
});

test("the app uses the hotspot until it has internet or the robot is left, even if it is gone for a while", async () => {
  const { tablet, routing } = createTablet();
  await routing.keepOnWifi("robot");
  tablet.isOnWifi = false;
  await routing.follow();
  expect(tablet.isForced).toBe(true);

  Object.assign(tablet, { isOnWifi: true, isWifiPreferred: true });
  await routing.follow();
  expect(tablet.isForced).toBe(false);

  tablet.isWifiPreferred = false;
  await routing.follow();
  expect(tablet.isForced).toBe(true);
  await routing.keepOnWifi("fleet");
  routing.release("robot");
  expect(tablet.isForced).toBe(true);
  routing.release("fleet");
  await routing.follow();
  expect(tablet.isForced).toBe(false);
});

test("a Wi-Fi that is lost early neither blocks the app nor binds it later", async () => {
  vi.useFakeTimers();
  const { tablet, routing, switchLate } = createTablet();
  let isHeld = false;
  void routing.keepOnWifi("robot").then(() => (isHeld = true));
  tablet.isOnWifi = false;
  await vi.advanceTimersByTimeAsync(2_000);
  expect(isHeld).toBe(true);

  routing.release("robot");
  tablet.isOnWifi = true;
  switchLate();
  await vi.advanceTimersByTimeAsync(0);
  expect(tablet.isForced).toBe(false);
  vi.useRealTimers();
});
