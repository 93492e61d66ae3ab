import { expect, test, vi } from "vitest";

import { createWifiTie } from "./wifiTie";

/** Simulates Android. Without Wi-Fi, `forceWifi` only takes effect when there is a Wi-Fi again. */
function createTablet() {
  const tablet = { isOnWifi: true, isWifiPreferred: false, isTied: false };
  let tieLate = () => {};
  const tie = createWifiTie({
    isOnWifi: async () => tablet.isOnWifi,
    isWifiPreferred: async () => tablet.isWifiPreferred,
    forceWifi: (isForced) =>
      new Promise((resolve) => {
        const finish = () => {
          tablet.isTied = isForced;
          resolve();
        };
        if (isForced && !tablet.isOnWifi) tieLate = finish;
        else finish();
      }),
  });
  return { tablet, tie, tieLate: () => tieLate() };
}

test.each([
  ["a hotspot without internet, and a SIM card", true, false, true],
  ["a Wi-Fi with internet, or no SIM card", true, true, false],
  ["no Wi-Fi", false, false, false],
])("whether the app is tied to the Wi-Fi, with %s", async (_, isOnWifi, isWifiPreferred, isTied) => {
  const { tablet, tie } = createTablet();
  Object.assign(tablet, { isOnWifi, isWifiPreferred });
  await tie.keepOnWifi("robot");
  expect(tablet.isTied).toBe(isTied);
});

test("the app uses the hotspot until it has internet or the robot is left, even if it is gone for a while", async () => {
  const { tablet, tie } = createTablet();
  await tie.keepOnWifi("robot");
  tablet.isOnWifi = false;
  await tie.follow();
  expect(tablet.isTied).toBe(true);

  Object.assign(tablet, { isOnWifi: true, isWifiPreferred: true });
  await tie.follow();
  expect(tablet.isTied).toBe(false);

  tablet.isWifiPreferred = false;
  await tie.follow();
  expect(tablet.isTied).toBe(true);
  await tie.keepOnWifi("fleet");
  tie.release("robot");
  expect(tablet.isTied).toBe(true);
  tie.release("fleet");
  await tie.follow();
  expect(tablet.isTied).toBe(false);
});

test("a Wi-Fi that is lost early neither blocks the app nor binds it later", async () => {
  vi.useFakeTimers();
  const { tablet, tie, tieLate } = createTablet();
  let isHeld = false;
  void tie.keepOnWifi("robot").then(() => (isHeld = true));
  tablet.isOnWifi = false;
  await vi.advanceTimersByTimeAsync(2_000);
  expect(isHeld).toBe(true);

  tie.release("robot");
  tablet.isOnWifi = true;
  tieLate();
  await vi.advanceTimersByTimeAsync(0);
  expect(tablet.isTied).toBe(false);
  vi.useRealTimers();
});
