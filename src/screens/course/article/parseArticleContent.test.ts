import { expect, test } from "vitest";

import { readTutorial } from "../TutorialRecord";
import { collectArticleCarouselImages, parseArticleSegments } from "./parseArticleContent";

/** Pictures are shortened to "(A)". */
const read = (article: string | undefined, images: Record<string, unknown>) =>
  parseArticleSegments(article, images).map((piece) => (piece.type === "text" ? piece.text : `(${piece.uri})`));

const a = { "images/a.png": "A", "b.png": "B" };
test.each([
  ["Step one [a.png] done", a, ["Step one ", "(A)", " done"]],
  ["[ a.png ][b.png]", a, ["(A)", "(B)"]],
  ["[a.png]\n[b.png]", a, ["(A)", "\n", "(B)"]],
  ["see [x] there", a, ["see ", "[x]", " there"]],
  ["[ ][]", a, ["[ ]", "[]"]],
  ["[[a.png][a.png]]", a, ["[[a.png]", "(A)", "]"]],
  ["[\na.png\n]", a, ["(A)"]],
  [" \n", a, [" \n"]],
  [undefined, a, []],
  ["[a.png]", {}, ["[a.png]"]],
  // The first name with this ending counts, even if it has no address.
  ["[a.png]", { "a.png": "", "x/a.png": "A" }, ["[a.png]"]],
  ["[a.png]", { "x/a.png": "A", "a.png": "" }, ["(A)"]],
  ["[p10.png][step1][step1.png]", { "step1.png": "A", "step10.png": "B" }, ["(B)", "(A)", "(A)"]],
  ["[constructor]", {}, ["[constructor]"]],
])("splits the article %j with the pictures %j", (article, images, expected) => {
  expect(read(article, images)).toEqual(expected);
});

test.each([
  [{ a: "A", b: "", c: { src: "C" }, d: "A", e: { url: "", src: "E" }, f: 5, g: null }, ["A", "C", "A", "E"]],
  [{ 10: "B", 2: "A", x: "C" }, ["A", "B", "C"]],
  [["A"], []],
  ["A", []],
])("collects the pictures of %j", (image_urls, expected) => {
  const images = readTutorial({ image_urls })!.image_urls;
  expect(collectArticleCarouselImages(images)).toEqual(expected);
});
