import { mkdirSync, writeFileSync } from "node:fs";
import { dirname } from "node:path";

import { chromium, type Page } from "@playwright/test";

import { findChromium } from "../e2e/findChromium";
import type { Picture } from "./picture";
import { rooms } from "./rooms";

const pictures = Object.entries(rooms).flatMap(([room, pictures]) =>
  Object.entries(pictures).map(([name, picture]) => ({ name: `${room}/${name}`, picture })),
);

async function toWebp(page: Page, { width, height, density = 2, draw }: Picture) {
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${width} ${height}">${draw()}</svg>`;
  const size = { width: Math.round(width * density), height: Math.round(height * density) };
  const data = await page.evaluate(
    async ({ svg, size }) => {
      const sized = svg.replace("<svg", `<svg width="${size.width}" height="${size.height}"`);
      const image = new Image();
      image.src = `data:image/svg+xml,${encodeURIComponent(sized)}`;
      await image.decode();
      const canvas = Object.assign(document.createElement("canvas"), size);
      canvas.getContext("2d")!.drawImage(image, 0, 0);
      return canvas.toDataURL("image/webp", 0.9).split(",")[1]!;
    },
    { svg, size },
  );
  return Buffer.from(data, "base64");
}

/** `npm run pictures` draws all of them, `npm run pictures home lying` those with one of the words in their path. */
async function draw(words: string[]) {
  const browser = await chromium.launch({ executablePath: findChromium() });
  const page = await browser.newPage();
  for (const { name, picture } of pictures) {
    if (words.length && !words.some((word) => name.includes(word))) continue;
    const file = `assets/${name}.webp`;
    const content = await toWebp(page, picture);
    mkdirSync(dirname(file), { recursive: true });
    writeFileSync(file, content);
    console.log(`${file}  ${picture.width} × ${picture.height}  ${Math.round(content.length / 1024)} kB`);
  }
  await browser.close();
}

draw(process.argv.slice(2));
