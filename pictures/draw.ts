import { mkdirSync, writeFileSync } from "node:fs";
import { dirname } from "node:path";

import { chromium } from "@playwright/test";

import { findChromium } from "../e2e/findChromium";
import type { Picture } from "./picture";
import { rooms } from "./rooms";

/** `npm run pictures` draws all of assets/, `npm run pictures home device/lying` those with one of the words in their name. */
const words = process.argv.slice(2);
const pictures = Object.entries(rooms)
  .flatMap(([room, pictures]) =>
    Object.entries(pictures).map(([name, picture]) => [`${room}/${name}`, picture] as const),
  )
  .filter(([name]) => !words.length || words.some((word) => name.includes(word)));

const toSvg = ({ width, height, draw }: Picture) =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="0 0 ${width} ${height}">${draw()}</svg>`;

const browser = await chromium.launch({ executablePath: findChromium() });
const page = await browser.newPage();

for (const [name, picture] of pictures) {
  const { width, height, density = 2 } = picture;
  const drawing = { svg: toSvg(picture), width: Math.round(width * density), height: Math.round(height * density) };
  const data = await page.evaluate(async ({ svg, width, height }) => {
    const image = new Image(width, height);
    image.src = `data:image/svg+xml,${encodeURIComponent(svg)}`;
    await image.decode();
    const canvas = Object.assign(document.createElement("canvas"), { width, height });
    canvas.getContext("2d")!.drawImage(image, 0, 0, width, height);
    return canvas.toDataURL("image/webp", 0.82).split(",")[1]!;
  }, drawing);
  const file = `assets/${name}.webp`;
  mkdirSync(dirname(file), { recursive: true });
  writeFileSync(file, data, "base64");
  console.log(`${file}  ${width} × ${height}  ${Math.round((data.length * 0.75) / 1024)} kB`);
}
await browser.close();
