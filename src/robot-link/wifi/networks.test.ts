import { expect, test } from "vitest";

import { wifiCredentials } from "./connectRobotToWifi";
import { getWifiBandLabel, homeNetworks, isSameSsid, rssiToLevel } from "./networks";

const at = (SSID: string, level?: number) => ({ SSID, level, BSSID: `${SSID}${level}`, frequency: 5_180 });

test("lists each home network once, with its strongest access point, but no robots and no hidden networks", () => {
  const far = at("Home ", -75);
  const near = at("Home", -55);
  const first = { ...at("Attic", -70), BSSID: "first" };
  const second = { ...at("Attic", -70), BSSID: "second" };
  const scanned = [
    far,
    at("Cellar"),
    first,
    second,
    near,
    at(" hu_Q73_01_123", -30),
    at("<hidden>", -30),
    at(" ", -30),
  ];
  const hidden = ["0x00", "(Hidden SSID)", "<unknown ssid>"].map((name) => at(name, -30));
  expect(homeNetworks([...scanned, ...hidden])).toEqual([near, first, at("Cellar")]);
});

test.each([
  [2_412, "2.4G", 1],
  [2_999, "2.4G", 1],
  [3_000, "5G", 0],
  [5_924, "5G", 0],
  [5_925, "6G", 0],
  [undefined, "—", 1],
])("%s MHz is shown as %s and sent as band %s", (frequency, label, band) => {
  expect(getWifiBandLabel(frequency)).toBe(label);
  expect(wifiCredentials({ SSID: "Home", frequency }, "secret").wifi_band).toBe(band);
});

test("a signal strength in dBm becomes a level from 0 to 3", () => {
  expect([-60, -61, -70, -71, -80, -81, undefined].map(rssiToLevel)).toEqual([3, 2, 2, 1, 1, 0, 0]);
});

test.each([
  ['"Home"', "Home", true],
  ["Home", " Home", true],
  ["home", "Home", false],
  ['""', "", false],
  [undefined, "Home", false],
])("the robot reports %s, chosen was %s: %s", (reported, chosen, isSame) => {
  expect(isSameSsid(reported, chosen)).toBe(isSame);
});
