import { expect, test } from "vitest";

import { resources } from "./texts";

type Table = { [name: string]: string | Table };

const textsOf = (table: Table, path = ""): [string, string][] =>
  Object.entries(table).flatMap(([name, text]) =>
    typeof text === "string" ? [[path + name, text]] : textsOf(text, `${path}${name}.`),
  );

/** The values that a text shows, and its lines. */
const shapeOf = (text: string) => [...text.matchAll(/\{\{\w+\}\}|\n/g)].map(([piece]) => piece).sort();

test("a text shows the same values, on as many lines, in both languages", () => {
  const chinese = new Map(textsOf(resources.zh.translation));
  const unlike = textsOf(resources.en.translation).filter(([key, text]) => {
    const other = chinese.get(key.replace(/_(one|other)$/, ""));
    return !other || String(shapeOf(text)) !== String(shapeOf(other));
  });
  expect(unlike).toEqual([]);
});
