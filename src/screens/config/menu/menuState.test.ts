import { expect, test } from "vitest";

import { initialMenu, type MenuKey, pressMenuRow, shownKeyOf } from "./menuState";

test.each<[presses: MenuKey[], shown: MenuKey, isVoiceOpen: boolean]>([
  [[], "configuration", true],
  [["voice"], "configuration", false],
  [["knowledge", "voice"], "knowledge", false],
  [["knowledge", "voice", "voice"], "knowledge", true],
  [["knowledge", "vision"], "vision", false],
  [["knowledge", "vision", "voice"], "knowledge", true],
  [["voice", "cleverHand", "voice"], "configuration", true],
])("%j shows %s", (presses, shown, isVoiceOpen) => {
  const menu = presses.reduce(pressMenuRow, initialMenu);
  expect([shownKeyOf(menu), menu.isVoiceOpen]).toEqual([shown, isVoiceOpen]);
});
