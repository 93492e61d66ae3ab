import { expect, test } from "vitest";

import { isPlainName } from "./isPlainName";

test.each(["Wave2", "挥手问好", "\u9FA5"])("%s is a plain name", (name) => expect(isPlainName(name)).toBe(true));

test.each(["", "a b", "a_b", "Ａ", "１", "\u9FA6", "\u3007", "👋", "a\n"])("%j is not a plain name", (name) =>
  expect(isPlainName(name)).toBe(false),
);
