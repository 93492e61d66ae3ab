import { createDecipheriv } from "node:crypto";

import { expect, test } from "vitest";

import { aesEncrypt } from "./aesEncrypt";
import { filterWifiList, isRobotWifiSsid } from "./filterWifiList";
import { isEmailAddress } from "./isEmailAddress";

test("a robot's own network is told from the others", () => {
  const names = ["Home", " hu_Q73_01_001", "Office", "xHU_", ""];
  const list = names.map((SSID) => ({ SSID }));
  expect(filterWifiList(list, "robot")).toEqual([list[1]]);
  expect(filterWifiList(list, "non-robot")).toEqual([list[0], list[2], list[3], list[4]]);
  expect(isRobotWifiSsid()).toBe(false);
});

test.each([
  ["kim@mail.example.co.uk", true],
  ["kim.example.com", false],
  ["kim @example.com", false],
  ["kim@exam\tple.com", false],
  ["kim@home@example.com", false],
  ["kim@example", false],
  ["kim@example.com\n", false],
])("%j is an e-mail address: %s", (text, isAddress) => {
  expect(isEmailAddress(text)).toBe(isAddress);
});

test.each(["0123456789abcdef", "0123456789abcdef0123456789abcdef"])("others can read what the key %s closed", (key) => {
  const text = '{"x":131.5,"y":5,"说":"你好"}';
  const decipher = createDecipheriv(`aes-${key.length * 8}-ecb`, key, null);
  expect(decipher.update(aesEncrypt(text, key), "base64", "utf8") + decipher.final("utf8")).toBe(text);
});
