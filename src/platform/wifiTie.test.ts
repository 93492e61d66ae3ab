import { expect, test, vi } from "vitest";

import { createWifiTie } from "./wifiTie";

/** As Android does it: a tie asked for without Wi-Fi is made once there is one. */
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
  ["a hotspot without internet, beside a SIM card", true, false, true],
  ["a Wi-Fi with internet, or no SIM card", true, true, false],
  ["no Wi-Fi", false, false, false],
])("on %s", async (_, isOnWifi, isWifiPreferred, isTied) => {
  const { tablet, tie } = createTablet();
  Object.assign(tablet, { isOnWifi, isWifiPreferred });
  await tie.hold("robot");
  expect(tablet.isTied).toBe(isTied);
});

test("the tie lasts while the hotspot is gone, until it has internet or the robot is left", async () => {
  const { tablet, tie } = createTablet();
  await tie.hold("robot");
  tablet.isOnWifi = false;
  await tie.follow();
  expect(tablet.isTied).toBe(true);

  Object.assign(tablet, { isOnWifi: true, isWifiPreferred: true });
  await tie.follow();
  expect(tablet.isTied).toBe(false);

  tablet.isWifiPreferred = false;
  await tie.follow();
  expect(tablet.isTied).toBe(true);
  await tie.hold("fleet");
  tie.letGo("robot");
  expect(tablet.isTied).toBe(true);
  tie.letGo("fleet");
  await tie.follow();
  expect(tablet.isTied).toBe(false);
});

test("a Wi-Fi that goes while it is tied holds nobody up, and does not tie the app later on", async () => {
  vi.useFakeTimers();
  const { tablet, tie, tieLate } = createTablet();
  let isHeld = false;
  void tie.hold("robot").then(() => (isHeld = true));
  tablet.isOnWifi = false;
  await vi.advanceTimersByTimeAsync(2_000);
  expect(isHeld).toBe(true);

  tie.letGo("robot");
  tablet.isOnWifi = true;
  tieLate();
  await vi.advanceTimersByTimeAsync(0);
  expect(tablet.isTied).toBe(false);
  vi.useRealTimers();
});
