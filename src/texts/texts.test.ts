import { readdirSync, readFileSync } from "node:fs";

import { expect, test } from "vitest";

import { resources } from "./texts";

type Table = { [name: string]: string | Table };

const textsOf = (table: Table, path = ""): [string, string][] =>
  Object.entries(table).flatMap(([name, text]) =>
    typeof text === "string" ? [[path + name, text]] : textsOf(text, `${path}${name}.`),
  );

/** The placeholders and the line breaks of a text. */
const shapeOf = (text: string) => [...text.matchAll(/\{\{\w+\}\}|\n/g)].map(([piece]) => piece).sort();

test("each text has the same placeholders and the same number of lines in both languages", () => {
  const chinese = new Map(textsOf(resources.zh.translation));
  const different = textsOf(resources.en.translation).filter(([key, text]) => {
    const other = chinese.get(key.replace(/_(one|other)$/, ""));
    return !other || String(shapeOf(text)) !== String(shapeOf(other));
  });
  expect(different).toEqual([]);
});

/** Each room is a folder in `src/screens`. These tables of texts have another name than their room. */
const roomOf: Record<string, string> = { manualTeach: "teach", setting: "profile", smartTask: "smart-task" };

test("only a room itself uses its texts; texts that several rooms use are in `common`", () => {
  const keys = textsOf(resources.en.translation).map(([key]) => key);
  const rooms = readdirSync("src/screens");
  const files = readdirSync("src", { recursive: true, encoding: "utf8" });
  const misplaced = files
    .filter((file) => /^(?!texts).*\.tsx?$/.test(file))
    .flatMap((file) => {
      // If a key is built from parts, only its beginning is known.
      const found = [...readFileSync(`src/${file}`, "utf8").matchAll(/(?<=["`])(\w+)\.[\w.]*/g)];
      return found.flatMap(([start, table = ""]) => {
        const room = roomOf[table] ?? table;
        const isMisplaced = rooms.includes(room) && !file.startsWith(`screens/${room}/`);
        return isMisplaced && keys.some((key) => key.startsWith(start)) ? `${start} in ${file}` : [];
      });
    });
  expect(misplaced).toEqual([]);
});
